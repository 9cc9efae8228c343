import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { AppText, TextType } from '../../ui/AppText';
import { CodeField } from '../CodeField';
import { gateStyles } from './gateStyles';

interface OTPInputProps {
  otp: string;
  updateOtp: (text: string) => void;
  disableOtp?: boolean;
  otpLength?: number;
  isNumericOnly?: boolean;
  secureTextEntry?: boolean;
  onSubmit: () => void;
  maskedEmailId?: string;
  maskedMobileNumber?: string;
}

function destinationText(maskedEmailId: string, maskedMobileNumber: string): string {
  const { login } = CurrentLanguage.Language;
  // Without these marks, an Arabic sentence would show the number's last digits before its dots.
  const values = { maskedEmailId, maskedMobileNumber: `\u2066${maskedMobileNumber}\u2069` };
  if (maskedEmailId && maskedMobileNumber) return fillTerms(login.otpEmailAndPhoneMessage, values);
  if (maskedEmailId) return fillTerms(login.otpEmailMessage, values);
  return maskedMobileNumber ? fillTerms(login.otpMessage, values) : '';
}

/** Says where a one-time code was sent, and takes it. */
export function OTPInput({
  otp,
  updateOtp,
  disableOtp = false,
  otpLength = 4,
  isNumericOnly = true,
  secureTextEntry = false,
  onSubmit,
  maskedEmailId = '',
  maskedMobileNumber = '',
}: OTPInputProps) {
  const { login } = CurrentLanguage.Language;
  const destination = destinationText(maskedEmailId, maskedMobileNumber);
  return (
    <View style={styles.block}>
      <AppText type={TextType.XLBOLD} accessibilityRole="header" style={gateStyles.centered}>
        {login.enterOtp}
      </AppText>
      {destination !== '' && <AppText style={gateStyles.centered}>{destination}</AppText>}
      <View style={styles.field}>
        <CodeField
          code={otp}
          onChange={updateOtp}
          onSubmit={onSubmit}
          length={otpLength}
          isNumericOnly={isNumericOnly}
          isMasked={secureTextEntry}
          isDisabled={disableOtp}
        />
      </View>
    </View>
  );
}

const styles = AppStyleSheet.create({
  block: { gap: 12 },
  field: { marginTop: 12 },
});
