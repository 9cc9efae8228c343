import { useState } from 'react';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppModalBox } from '../../../ui/dialogs/AppModalBox';
import { IndicatorSize, LoadingMask } from '../../../ui/LoadingMask';

/** Shows a text in a dialog that the user can't close; null closes it. */
export type ShowLoader = (text: string | null) => void;

export function useLoaderBox() {
  const [isOpen, setOpen] = useState(false);
  const [text, setText] = useState('');
  const showLoader: ShowLoader = (next) => {
    setOpen(next !== null);
    // The dialog keeps its text while it fades out.
    if (next !== null) setText(next);
  };
  const loader = (
    <AppModalBox
      isOpen={isOpen}
      staysOverNextScreen
      swipeToClose={false}
      backdropPressToClose={false}
      backdropColor={CurrentTheme.Theme.BLACK}
      style={styles.box}
    >
      <LoadingMask size={IndicatorSize.SMALL} text={text} style={styles.content} />
    </AppModalBox>
  );
  return { loader, showLoader };
}

const styles = AppStyleSheet.create({
  box: { minWidth: 200, minHeight: 100 },
  content: { flex: 0, padding: 16, backgroundColor: CurrentTheme.Theme.TRANSPARENT },
});
