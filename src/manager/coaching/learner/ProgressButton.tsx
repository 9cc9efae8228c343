import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { AppButton } from '../../../ui/AppButton';
import { TextType } from '../../../ui/AppText';

interface ProgressButtonProps {
  title: string;
  /** What the button is about, for screen readers: every row has the same titles. */
  subject: string;
  /** True when nothing is left to do. */
  isDone: boolean;
  onPress: () => void;
}

/** A button to begin or to continue something, which also shows that it is completed. */
export const ProgressButton = ({ title, subject, isDone, onPress }: ProgressButtonProps) => (
  <AppButton
    buttonNeutral
    title={title}
    subject={subject}
    disabled={isDone}
    onPress={onPress}
    textType={TextType.SSEMIBOLD}
    containerStyle={[styles.button, isDone && styles.done]}
    textStyle={isDone && styles.doneText}
  />
);

const styles = AppStyleSheet.create({
  button: { minWidth: 96, height: 30 },
  done: {
    height: 26,
    backgroundColor: '#E7F6EE',
    borderWidth: 1,
    borderColor: 'rgba(58, 184, 118, 0.5)',
    opacity: 1,
  },
  // Darker than its frame, so that it can be read.
  doneText: { color: '#1B7A48' },
});
