import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import type { ModalBoxProps } from '../../ui/dialogs/AppModalBox';
import { BottomSheet } from '../../ui/dialogs/BottomSheet';
import { useInsets } from '../../ui/useInsets';

/** The bottom sheet that all dialogs about assessments share. */
export function AssessmentSheet({ style, ...props }: ModalBoxProps) {
  const { bottom } = useInsets();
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
