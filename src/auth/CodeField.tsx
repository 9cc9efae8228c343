import { View } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { onlyDigits, withoutBlanks } from '../core/lib/plainDigits';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { AppText, TextType } from '../ui/AppText';
import { AppTextInput } from '../ui/AppTextInput';
import { textTypeStyle } from '../ui/textStyles';
import { gateStyles } from './gates/gateStyles';

interface CodeFieldProps {
  code: string;
  onChange: (code: string) => void;
  onSubmit: () => void;
  length: number;
  isNumericOnly?: boolean;
  isMasked?: boolean;
  isDisabled?: boolean;
}

/** Takes a one-time code, which phones can fill in by themselves. */
export function CodeField(props: CodeFieldProps) {
  const { code, onChange, onSubmit, length, isNumericOnly = true, isMasked, isDisabled = false } = props;
  // No `maxLength` on the field: it would cut a pasted "123 456" before the blanks are removed.
  const readCode = (text: string) =>
    (isNumericOnly ? onlyDigits(text) : withoutBlanks(text)).slice(0, length);
  const label = CurrentLanguage.Language.login.oneTimePasswordText;
  return (
    <View>
      <AppText type={TextType.SSEMIBOLD} style={{ color: CurrentTheme.Theme.PRIMARYCOLOR }}>
        {label}
      </AppText>
      <AppTextInput
        value={code}
        filter={readCode}
        onChangeText={onChange}
        onSubmitEditing={onSubmit}
        editable={!isDisabled}
        keyboardType={isNumericOnly ? 'number-pad' : 'default'}
        secureTextEntry={isMasked}
        textContentType="oneTimeCode"
        autoComplete="one-time-code"
        autoCapitalize="none"
        autoCorrect={false}
        autoFocus
        returnKeyType="done"
        accessibilityLabel={label}
        testID="otp-input"
        style={[textTypeStyle('XLBOLD'), gateStyles.input, gateStyles.underlined, styles.input]}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({ input: { textAlign: 'center', letterSpacing: 8 } });
