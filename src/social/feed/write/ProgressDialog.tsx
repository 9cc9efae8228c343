import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppText } from '../../../ui/AppText';
import { AppModalBox } from '../../../ui/dialogs/AppModalBox';
import { Spinner } from '../../../ui/Spinner';

interface ProgressDialogProps {
  isVisible: boolean;
  loadingText: string;
}

/** Blocks the screen while something is sent to the server. */
export const ProgressDialog = ({ isVisible, loadingText }: ProgressDialogProps) => (
  <AppModalBox
    isOpen={isVisible}
    staysOverNextScreen
    swipeToClose={false}
    backdropPressToClose={false}
    backdropColor={CurrentTheme.Theme.BLACK}
    backdropOpacity={0.5}
    style={styles.box}
    testID="progress-dialog"
  >
    <Spinner size="large" color={CurrentTheme.Theme.PRIMARYCOLOR} />
    <AppText accessibilityLiveRegion="polite" style={styles.text}>
      {loadingText}
    </AppText>
  </AppModalBox>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    maxWidth: '80%',
    padding: 20,
    borderRadius: 12,
  },
  text: { flexShrink: 1, color: Theme.TEXTCOLOR },
});
