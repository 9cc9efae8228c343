import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch, useSelector } from 'react-redux';
import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readRecords } from '../../core/lib/readValues';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { getDeepLinkParamsFromUrl } from '../../shell/links/getDeepLinkParamsFromUrl';
import type { ScreenProps } from '../../shell/registry';
import { updateState } from '../../shell/store/actions';
import { LoginViewStates } from '../../shell/store/actionTypes';
import type { AppDispatch, AppState } from '../../shell/store/configureStore';
import type { LoginDetails } from '../../shell/store/reducers';
import { AppView, AppViewTypes } from '../../ui/AppView';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { Snackbar } from '../../ui/dialogs/Snackbar';
import { LoginCurve } from '../../ui/illustrations/LoginCurve';
import { LoadingMask } from '../../ui/LoadingMask';
import { openLink } from '../../ui/openLink';
import { AppImage } from '../../ui/pictures/AppImage';
import { BarStyle, StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { useBackPress } from '../../ui/useBackPress';
import { announceLoginFailure } from '../announceLoginFailure';
import { authenticateUser, cancelSignIn } from '../authenticateUser';
import { enteredName } from '../enteredName';
import { FormScroller } from '../FormScroller';
import { ForgotCredentialsView } from '../gates/ForgotCredentialsView';
import { isEntering } from '../isEntering';
import { useSideBySide } from '../sideBySide';
import { type OrganizationViewData, SERVICE_AWAY, type SignInRequest } from '../types';
import { isEnteredFromOutside } from '../waysIn';
import { ForgotCredentialsLink } from './ForgotCredentialsLink';
import { LoginInfoComponent } from './LoginInfoComponent';
import { LoginInputComponent } from './LoginInputComponent';
import { LoginLogoComponent } from './LoginLogoComponent';
import { SsoLoginActionButtons } from './SsoLoginActionButtons';
import { SsoLoginModal } from './SsoLoginModal';
import { signOnAddress } from './signOnAddress';

interface OrganizationLoginViewProps extends ScreenProps {
  data?: OrganizationViewData;
  onBack?: () => void;
}

/** The client whose sign-on page refuses to be shown inside an app. On Android it opens in the browser. */
const BROWSER_ONLY = 'Seizei';

/**
 * Says why a sign-in failed, once somebody has started one on this page. Until then the login screen says it.
 */
function useOwnFailures({ failureCode, failureMessage }: LoginDetails) {
  const hasAttempted = useRef(false);
  useEffect(() => {
    // When a link gets no answer, the login screen says so and offers another try.
    if (!failureCode || failureCode === SERVICE_AWAY || !hasAttempted.current) return;
    announceLoginFailure({ failureCode, failureMessage });
  }, [failureCode, failureMessage]);
  return () => {
    hasAttempted.current = true;
  };
}

/** Calls `empty` once somebody has declined the cookies: the next person must not find the form filled in. */
function useDeclinedCookies({ loginViewState }: LoginDetails, empty: () => void) {
  const before = useRef(loginViewState);
  const onDecline = useEffectEvent(empty);
  useEffect(() => {
    const wasAsked = before.current === LoginViewStates.COOKIE_CONSENT;
    before.current = loginViewState;
    if (wasAsked && loginViewState === LoginViewStates.NORMAL) onDecline();
  }, [loginViewState]);
}

/** One organisation's own sign-in page. */
export function OrganizationLoginView({ navigation, route, data, onBack }: OrganizationLoginViewProps) {
  const organization: Partial<OrganizationViewData> = data ?? route.params ?? {};
  const { logoOverride = {}, isReviewVersion = false, organizationUrl = '', authUrl } = organization;
  const providers = readRecords(logoOverride.providerUrl).filter(({ url }) => url);
  const clientIdentifier = logoOverride.clientIdentifier ?? undefined;
  const login = useSelector((state: AppState) => state.loginDetails);
  const dispatch = useDispatch<AppDispatch>();
  const [username, setUserName] = useState('');
  const [password, setPassword] = useState('');
  const [ssoUrl, setSsoUrl] = useState('');
  const [currentLanguage, setCurrentLanguage] = useState(CurrentLanguage.languageKey);
  const sheet = useRef<ModalBoxHandle>(null);
  const { width } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const isBeside = useSideBySide();
  const announceOwn = useOwnFailures(login);
  useDeclinedCookies(login, () => {
    setUserName('');
    setPassword('');
  });
  const isSessionBeginning = isEntering.use();

  const { Theme } = CurrentTheme;
  const isSigningIn = login.loginViewState === LoginViewStates.SIGNING_IN;
  const canGoBack = !(isSigningIn && isSessionBeginning);
  const isRecovering = login.loginViewState === LoginViewStates.FORGOT_PASSWORD;
  const hasForm = logoOverride.uiOptions_hideLoginForm !== true;
  const update = (fields: Partial<LoginDetails>) => void dispatch(updateState(fields));
  const signIn = (request: SignInRequest) =>
    void dispatch(authenticateUser({ ...getDeepLinkParamsFromUrl(authUrl), ...request }, navigation));

  const proceedLogin = () => {
    announceOwn();
    organization.onOwnSignIn?.();
    const tenant = AppHelper.getOrganizationDbPointer();
    signIn({
      username: enteredName(username),
      password,
      navigation,
      isReviewVersion,
      dbPointer: tenant,
      clientIdentifier: tenant,
      isGuestLogin: login.isGuestLogin,
    });
  };

  const onPressSsoLogin = (url: string) => {
    const address = signOnAddress(url, organizationUrl);
    if (clientIdentifier === BROWSER_ONLY && PlatformHelper.isAndroidApp()) void openLink(address);
    else {
      setSsoUrl(address);
      sheet.current?.open();
    }
  };

  const closeSheet = () => {
    setSsoUrl('');
    sheet.current?.close();
  };

  const goBack = () => {
    if (!canGoBack) return;
    Snackbar.dismiss();
    if (isSigningIn) cancelSignIn();
    organization.clearOrganizationData?.();
    AppHelper.setOrganizationDbPointer(null);
    update({
      loginViewState: LoginViewStates.NORMAL,
      // An automatic sign-in hides the login form: after cancelling one, show the form again.
      ...(isSigningIn && { isAutoLogin: isEnteredFromOutside() }),
    });
    if (onBack) onBack();
    else if (navigation.canGoBack()) navigation.goBack();
  };
  useBackPress(() => {
    goBack();
    return true;
  });

  const signOnButtons = providers.length > 0 && (
    <SsoLoginActionButtons providers={providers} onPressSsoLogin={onPressSsoLogin} />
  );
  const loginPart = (
    <View style={[styles.form, !hasForm && styles.centered]}>
      {hasForm && (
        <LoginInputComponent
          userName={username}
          password={password}
          setUserName={setUserName}
          setPassword={setPassword}
          onPressLogin={proceedLogin}
          isButtonDisable={isSigningIn}
          isLoading={isSigningIn}
        >
          <ForgotCredentialsLink loginDetails={login} updateState={update} color={Theme.ALERT} />
        </LoginInputComponent>
      )}
      {signOnButtons}
    </View>
  );

  return (
    <View style={styles.screen}>
      <StatusBarConfiguration
        translucent
        barStyle={BarStyle.LIGHT}
        androidBgColor={PlatformHelper.isAndroid() ? 'transparent' : undefined}
      />
      <AppView animate type={AppViewTypes.STACK_SCREEN}>
        {isBeside && (
          <View style={styles.logoHalf}>
            <LoginLogoComponent logoUrl={logoOverride.toplogo} />
          </View>
        )}
        <FormScroller isHalf={isBeside}>
          {!isBeside && (
            <View style={[styles.logoArea, { paddingTop: insets.top + 48 }]}>
              <LoginLogoComponent logoUrl={logoOverride.toplogo} />
              <View style={{ backgroundColor: Theme.PRIMARYCOLOR }}>
                <LoginCurve width={width} fill={Theme.WHITE} />
              </View>
            </View>
          )}
          <View style={[styles.lower, isBeside && styles.lowerHalf, { paddingBottom: insets.bottom + 24 }]}>
            {isRecovering ? (
              <ForgotCredentialsView
                clientIdentifier={clientIdentifier}
                navigation={navigation}
                onCancel={() => update({ loginViewState: LoginViewStates.NORMAL })}
              />
            ) : (
              loginPart
            )}
            {isSigningIn && (
              <LoadingMask text={CurrentLanguage.Language.loginView.authenticatingUser} style={styles.mask} />
            )}
          </View>
        </FormScroller>
        <LoginInfoComponent currentLanguage={currentLanguage} setCurrentLanguage={setCurrentLanguage} />
        {canGoBack && (
          <AppImage
            fontIcon
            directionSense
            source={ImageAssets.backSVG}
            size={24}
            tintColor={Theme.WHITE}
            onPress={goBack}
            containerStyle={[styles.back, { top: insets.top + 6 }]}
            testID="organization-login-back"
          />
        )}
      </AppView>
      <SsoLoginModal
        forwardedRef={sheet}
        ssoUrl={ssoUrl}
        authenticatedUser={signIn}
        updateState={update}
        isReviewVersion={isReviewVersion}
        navigation={navigation}
        loginDetails={login}
        onClose={closeSheet}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { position: 'absolute', top: 0, bottom: 0, left: 0, right: 0, backgroundColor: Theme.WHITE },
  logoArea: { flexGrow: 0.7, minHeight: 280, backgroundColor: Theme.PRIMARYCOLOR },
  logoHalf: { position: 'absolute', top: 0, bottom: 0, start: 0, width: '50%' },
  lower: { flexGrow: 1, backgroundColor: Theme.WHITE },
  lowerHalf: { justifyContent: 'center', paddingTop: 24 },
  form: { width: '100%', maxWidth: 400, alignSelf: 'center', paddingHorizontal: 20, gap: 8 },
  centered: { flexGrow: 1, justifyContent: 'center' },
  mask: { position: 'absolute', top: 0, bottom: 0, left: 0, right: 0, backgroundColor: Theme.WHITE },
  back: {
    position: 'absolute',
    start: 8,
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
