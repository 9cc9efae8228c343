import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ColorBelowPage } from '../../ui/bottomPadding';
import { MediaFailure } from '../../ui/MediaFailure';
import { PdfView } from './PdfView';

/** Screen that shows one PDF document. */
export function PdfViewer({ route }: { route: { params?: { url?: string } } }) {
  const url = route.params?.url;
  return (
    <View style={styles.screen}>
      {url ? (
        <PdfView url={url} />
      ) : (
        <MediaFailure text={CurrentLanguage.Language.common.emptyView.sorryWeAreLost} />
      )}
      <ColorBelowPage color={Theme.BLACK1} />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.BLACK1 },
});
