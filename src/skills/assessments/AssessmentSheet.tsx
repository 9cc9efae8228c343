import { useContext } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import type { ModalBoxProps } from '../../ui/dialogs/AppModalBox';
import { BottomSheet } from '../../ui/dialogs/BottomSheet';

/** The bottom sheet that all dialogs about assessments share. */
export function AssessmentSheet({ style, ...props }: ModalBoxProps) {
  const bottom = useContext(SafeAreaInsetsContext)?.bottom ?? 0;
  return (
    <BottomSheet
      backdropOpacity={0.45}
      animationDuration={250}
      swipeToClose={false}
      {...props}
      style={[styles.sheet, { paddingBottom: 20 + bottom }, style]}
    />
  );
}

const styles = AppStyleSheet.create({ sheet: { maxHeight: '90%', padding: 20 } });
