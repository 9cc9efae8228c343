import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { showFailureBriefly } from '../../core/showFailure';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { buildSettings } from '../../platform/buildSettings';
import { ApiHelper } from '../../shell/links/ApiHelper';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { useIsMounted } from '../../ui/useIsMounted';
import { announceRefusal } from '../announceRefusal';
import { logSignInFailure } from '../logSignInFailure';
import { isUnanswered, unansweredText } from '../refusals';
import { installOrganization } from './installOrganization';
import { type InputHandle, TextInputWithTitleComponent } from './TextInputWithTitleComponent';

interface OrganizationUrlPromptViewProps {
  isReviewVersion: boolean;
  navigation?: Navigation;
  onCancel?: () => void;
  clearOrganizationData?: () => void;
  isOnDark?: boolean;
  /** Called when somebody types. */
  onBegin?: () => void;
}

const placeholder = () =>
  AppHelper.isFutheis()
    ? CurrentLanguage.Language.login.urlPlaceholder
    : `yourcompany.${buildSettings.PLATFORM_DOMAIN || 'example.com'}`;

/** Asks for an organisation's web address, and restarts the app with its sign-in page. */
export function OrganizationUrlPromptView({ isOnDark, onBegin }: OrganizationUrlPromptViewProps) {
  const [address, setAddress] = useState('');
  const [isBusy, setBusy] = useState(false);
  const field = useRef<InputHandle>(null);
  const isMounted = useIsMounted();
  const { loginView } = CurrentLanguage.Language;
  const { Theme } = CurrentTheme;
  const isValid = address !== '' && ApiHelper.validURL(AppHelper.parseOrganizationUrl(address));

  useEffect(() => {
    void StorageHelper.getItemOrNull<string>(StorageHelper.keys.keyOrganizationUrl).then((stored) => {
      // Keep what somebody has typed before the stored address was read.
      if (stored) setAddress((typed) => typed || stored);
    });
  }, []);

  const getLogoConfig = async () => {
    if (isBusy) return;
    setBusy(true);
    try {
      // On success the button stays busy until the app restarts.
      await installOrganization(address, () => isMounted.current);
    } catch (failure) {
      if (!isMounted.current) return;
      setBusy(false);
      field.current?.blur();
      const { validUrlError } = CurrentLanguage.Language.login;
      const isAway = isUnanswered(failure);
      if (isAway) logSignInFailure(failure);
      announceRefusal(isAway ? unansweredText() : validUrlError, showFailureBriefly);
    }
  };

  return (
    <View style={styles.prompt}>
      <TextInputWithTitleComponent
        setInputRef={field}
        title={loginView.OrganizationUrlText}
        isRequired
        isOnDark={isOnDark}
        inputValue={address}
        onChangeInputText={(text) => {
          setAddress(text);
          onBegin?.();
        }}
        onSubmit={getLogoConfig}
        placeholder={placeholder()}
        // With "url", Android's keyboards are not told that the field takes text.
        // Seen with react-native 0.88. Needless from 0.89.
        keyboardType={PlatformHelper.isAndroidApp() ? 'default' : 'url'}
        autoComplete="url"
        returnKeyType="done"
        testID="organization-url"
      />
      <AppButton
        buttonNeutral
        textType={TextType.MBOLD}
        title={loginView.validateUrl}
        onPress={() => void getLogoConfig()}
        disabled={!isValid}
        showSpinner={isBusy}
        spinnerColor={Theme.WHITE}
        containerStyle={styles.button}
        testID="organization-url-submit"
      />
      <AppText
        type={TextType.SNORMAL}
        style={[styles.hint, { color: isOnDark ? Theme.WHITE : Theme.TEXTCOLORTWO }]}
      >
        {loginView.qrScanInstruction}
      </AppText>
    </View>
  );
}

const styles = AppStyleSheet.create({
  prompt: { width: '100%', gap: 16 },
  button: { height: 42, borderRadius: 10 },
  hint: { textAlign: 'center' },
});
