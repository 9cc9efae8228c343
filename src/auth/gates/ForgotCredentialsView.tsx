import { useRef, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { withoutBlanks } from '../../core/lib/plainDigits';
import type { Navigation } from '../../core/Navigation';
import { showSnackbar } from '../../core/notices';
import { showFailure } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { SNACKBAR_DURATION } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { replaceCurrentScreenWithScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppButton, ButtonTypes } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppView } from '../../ui/AppView';
import { AppCheckBox } from '../../ui/CheckBox';
import { Snackbar } from '../../ui/dialogs/Snackbar';
import { useIsMounted } from '../../ui/useIsMounted';
import { enteredName } from '../enteredName';
import { type InputHandle, TextInputWithTitleComponent } from '../forms/TextInputWithTitleComponent';
import { logSignInFailure } from '../logSignInFailure';
import {
  type ForgotCredentialsType,
  ForgotCredentialsTypes,
  recoverCredentials,
} from './forgotCredentialsRequests';
import { gateStyles } from './gateStyles';
import { TwoFactorAuthenticationHelper } from './TwoFactorAuthenticationHelper';

interface ForgotCredentialsViewProps {
  /** The organisation chosen on the login screen. */
  clientIdentifier?: string;
  navigation: Navigation;
  /** Back to the login form. */
  onCancel: () => void;
  isOnDark?: boolean;
}

interface Option {
  id: ForgotCredentialsType;
  text: string;
  placeHolderText: string;
}

function visibleOptions(): Option[] {
  const { login } = CurrentLanguage.Language;
  const isMobile = AppHelper.isBresond();
  const byName: Option = {
    id: ForgotCredentialsTypes.KNOW_USERNAME,
    text: isMobile ? login.enterYourMobileNumber : login.knowMyUserName,
    placeHolderText: isMobile ? login.enterYourMobileNumber : login.enterYourUsername,
  };
  const byEmail: Option = {
    id: ForgotCredentialsTypes.KNOW_EMAIL,
    text: login.knowMyEmail,
    placeHolderText: login.enterYourEmail,
  };
  return [...(AppHelper.isGlevo() ? [] : [byName]), ...(isMobile ? [] : [byEmail])];
}

/** The form for people who have forgotten their user name or password. */
export function ForgotCredentialsView({
  clientIdentifier = '',
  navigation,
  onCancel,
  isOnDark = false,
}: ForgotCredentialsViewProps) {
  const options = visibleOptions();
  const [type, setType] = useState(options[0].id);
  const chosen = options.find(({ id }) => id === type) ?? options[0];
  const [value, setValue] = useState('');
  const [isSending, setSending] = useState(false);
  const field = useRef<InputHandle>(null);
  const isMounted = useIsMounted();

  const { common, login } = CurrentLanguage.Language;
  const { Theme } = CurrentTheme;
  // This edition uses mobile numbers as user names, and a pasted number may have blanks in it.
  const entered = AppHelper.isBresond() ? withoutBlanks(value) : enteredName(value);

  const send = async () => {
    setSending(true);
    try {
      const reply = await recoverCredentials({
        type: chosen.id,
        value: entered,
        clientIdentifier: clientIdentifier || (AppHelper.isSpecific() ? AppHelper.getDbPointer() : ''),
        isWanted: () => isMounted.current,
      });
      if (!isMounted.current) return;
      if (reply && TwoFactorAuthenticationHelper.isOtpAuthAvailable(reply)) {
        const params = { authResponse: reply, isForgotCredentials: true };
        replaceCurrentScreenWithScreen(navigation, RouteNames.OTP_VIEW, params);
        return;
      }
      showSnackbar({
        text: login.forgotPasswordMessage,
        duration: SNACKBAR_DURATION,
        backgroundColor: Theme.SUCCESS,
      });
      onCancel();
    } catch (failure) {
      if (!isMounted.current) return;
      logSignInFailure(failure);
      setSending(false);
      const { offlineAlert, somethingWentWrong } = common.alert;
      showFailure(AppHelper.getOnlineStatus() ? somethingWentWrong : offlineAlert);
    }
  };

  const submit = () => {
    if (isSending) return;
    if (entered !== '') {
      void send();
      return;
    }
    const errorMessage = chosen.placeHolderText;
    showFailure(fillTerms(login.inputErrorMessage, { errorMessage }));
  };

  const choose = (option: Option) => {
    setType(option.id);
    field.current?.focus();
  };

  return (
    <AppView animate animation="fadeIn" duration={500} style={styles.form}>
      {options.length > 1 ? (
        <View accessibilityRole="radiogroup">
          {options.map((option) => (
            <AppCheckBox
              key={option.id}
              multiSelectOptionEnabled={false}
              isChecked={option === chosen}
              onPress={() => choose(option)}
              disabled={isSending}
              checkBoxColor={isOnDark ? Theme.WHITE : Theme.PRIMARYCOLOR}
              leftText={option.text}
              leftTextType={TextType.SEMIBOLD}
              leftTextStyle={isOnDark && { color: Theme.WHITE }}
              style={styles.option}
            />
          ))}
        </View>
      ) : (
        <AppText type={TextType.SEMIBOLD} style={{ color: Theme.ALERT }}>
          {chosen.text}
        </AppText>
      )}
      <TextInputWithTitleComponent
        setInputRef={field}
        title={chosen.placeHolderText}
        inputValue={value}
        onChangeInputText={setValue}
        onSubmit={submit}
        editable={!isSending}
        isOnDark={isOnDark}
        autoComplete={chosen.id === ForgotCredentialsTypes.KNOW_EMAIL ? 'email' : 'username'}
        returnKeyType="done"
        testID="forgot-credentials-input"
      />
      <View style={styles.buttons}>
        <AppButton
          buttonNeutral
          type={ButtonTypes.SUCCESS}
          textType={TextType.BOLD}
          title={isSending ? login.sending : AppHelper.isKouporLife() ? login.sendOtp : login.sendPassword}
          onPress={submit}
          disabled={entered === '' || isSending}
          touchableStyle={styles.button}
          containerStyle={gateStyles.button}
          testID="forgot-credentials-send"
        />
        <AppButton
          buttonNeutral
          type={ButtonTypes.ALERT}
          title={login.goBack}
          onPress={() => {
            Snackbar.dismiss();
            onCancel();
          }}
          touchableStyle={styles.button}
          containerStyle={gateStyles.button}
          testID="forgot-credentials-back"
        />
      </View>
    </AppView>
  );
}

const styles = AppStyleSheet.create({
  form: {
    flexGrow: 1,
    justifyContent: 'flex-end',
    width: '100%',
    maxWidth: 400,
    alignSelf: 'center',
    gap: 12,
    paddingHorizontal: 20,
    paddingVertical: 12,
  },
  option: { minHeight: 44, justifyContent: 'center' },
  buttons: { flexDirection: 'row', gap: 12, marginTop: 8 },
  button: { flex: 1 },
});
