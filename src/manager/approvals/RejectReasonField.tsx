import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { AppTextInput } from '../../ui/AppTextInput';
import { BoxButton, boxButtonRow } from '../../ui/dialogs/BoxButton';
import { useRestartConfirmation } from '../../ui/useLeaveConfirmation';

interface RejectReasonFieldProps {
  reason: string;
  setReason: (reason: string) => void;
  cancelOnPress: () => void;
  declineOnPress: () => void;
  /** True while the answer is being sent. */
  isSending?: boolean;
}

/** Asks an approver why they decline a request. */
export function RejectReasonField(props: RejectReasonFieldProps) {
  const { reason, setReason, cancelOnPress, declineOnPress, isSending } = props;
  useRestartConfirmation(reason.trim() !== '');
  const { module, common } = CurrentLanguage.Language;
  return (
    <View style={styles.form}>
      <AppText type={TextType.SEMIBOLD} accessibilityRole="header" style={styles.title}>
        {module.declineReason}
      </AppText>
      <AppTextInput
        multiline
        numberOfLines={10}
        autoCorrect={false}
        value={reason}
        onChangeText={setReason}
        editable={!isSending}
        accessibilityLabel={module.declineReason}
        testID="decline-reason"
        style={styles.input}
      />
      <View style={boxButtonRow}>
        <BoxButton look="grey" title={common.cancelText} onPress={cancelOnPress} testID="decline-cancel" />
        <BoxButton
          title={module.decline}
          disabled={reason === '' || isSending}
          onPress={declineOnPress}
          testID="decline-confirm"
        />
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  form: { flex: 1, justifyContent: 'space-between', padding: 16 },
  title: { color: Theme.TEXTCOLOR },
  input: {
    height: 180,
    padding: 10,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Theme.GREY13,
    color: Theme.TEXTCOLOR,
    textAlignVertical: 'top',
  },
});
