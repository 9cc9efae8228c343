import type { ReactNode, RefObject } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { BottomSheetHeader } from '../../../ui/dialogs/BottomSheetHeader';
import { SnapSheet, type SnapSheetHandle } from '../../../ui/dialogs/SnapSheet';
import { useInsets } from '../../../ui/useInsets';
import { QuizV2CommonStyles } from '../theme/QuizV2CommonStyles';
import { useTheme } from '../theme/ThemeProvider';

interface BottomSheetProps {
  bottomSheetModalRef: RefObject<SnapSheetHandle | null>;
  /** Called once the sheet has closed, however that happened. */
  onClose?: () => void;
  children: ReactNode;
}

/** A sheet over half of the screen or all of it, in the quiz's colours. */
export function BottomSheet({ bottomSheetModalRef, onClose, children }: BottomSheetProps) {
  const { colors } = useTheme();
  const ground = { backgroundColor: colors.bottomSheetBackground };
  return (
    <SnapSheet
      ref={bottomSheetModalRef}
      snapPoints={['50%', '100%']}
      handle={
        <BottomSheetHeader
          toggleSnapPoint={() => bottomSheetModalRef.current?.close()}
          accessibilityLabel={CurrentLanguage.Language.common.closeText}
          containerStyle={[styles.strip, ground]}
          snapPointStyle={{ backgroundColor: colors.borderColor }}
        />
      }
      onDismiss={onClose}
      backdropColor={colors.backdropColor}
      backdropOpacity={1}
      style={QuizV2CommonStyles(colors).cardShadow}
    >
      <View style={[styles.content, ground, { paddingBottom: useInsets().bottom }]}>{children}</View>
    </SnapSheet>
  );
}

const styles = AppStyleSheet.create({
  strip: { borderTopStartRadius: 30, borderTopEndRadius: 30 },
  content: { flex: 1 },
});
