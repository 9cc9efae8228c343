import type { RefObject } from 'react';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { useInsets } from '../../ui/useInsets';

interface ActivityOptionSheetProps {
  forwardedRef: RefObject<ModalBoxHandle | null>;
  icon: string;
  label: string;
  onPress: () => void;
  testID: string;
}

/** The sheet behind the header's options button, with one further action for the activity. */
export function ActivityOptionSheet({
  forwardedRef,
  icon,
  label,
  onPress,
  testID,
}: ActivityOptionSheetProps) {
  const { bottom } = useInsets();
  const choose = () => {
    forwardedRef.current?.close();
    onPress();
  };
  return (
    <AppModalBox
      ref={forwardedRef}
      position="bottom"
      animationDuration={250}
      backButtonClose
      backdropPressToClose
      swipeToClose
      style={[styles.sheet, { paddingBottom: bottom + 8 }]}
    >
      <Touchable onPress={choose} style={styles.option} testID={testID}>
        <AppImage
          fontIcon
          renderOnlyIcon
          source={icon}
          size={22}
          tintColor={CurrentTheme.Theme.TEXTCOLORFIVE}
        />
        <AppText type={TextType.SEMIBOLD} style={styles.label}>
          {label}
        </AppText>
      </Touchable>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  sheet: { width: '100%', maxWidth: 500, paddingTop: 8, backgroundColor: Theme.WHITE },
  option: { flexDirection: 'row', alignItems: 'center', gap: 16, height: 56, paddingHorizontal: 20 },
  label: { flex: 1, color: Theme.TEXTCOLORFIVE },
});
