import { useEffect, useRef } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';
import { isOnboardingCompleted } from '../../auth/onboardingStatus';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { TerminologyHelper } from '../../core/languages/TerminologyHelper';
import { originOf } from '../../core/session/trustedOrigins';
import { ApplicationInsightsHelper } from '../../core/telemetry/ApplicationInsightsHelper';
import { TelemetryHeaderHelper } from '../../core/telemetry/TelemetryHeaderHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { doDeepLinking } from '../../shell/links/DeepLinkHelper';
import type { ScreenProps } from '../../shell/registry';
import { proceedLogout } from '../../shell/session/proceedLogout';
import { TelemetryEventNames } from '../../shell/session/TelemetryEventNames';
import { WebAppHost, type WebAppHostHandle, type WebAppMessage } from '../WebAppHost';
import { webAppUser } from '../webAppContext';
import { useSpeechMessages } from './useSpeechMessages';

interface OnboardingMfeProps extends ScreenProps<'ONBOARDING_WEB_VIEW'> {
  /** Used in place of the tenant's own address. */
  url?: string;
  /** More fields for the page's context. They replace those of the same names. */
  postMessage?: object;
  containerStyle?: StyleProp<ViewStyle>;
}

function onboardingContext(extras?: object) {
  const { firstName, lastName } = AppHelper.getAppUser();
  const services = AppHelper.MicroServiceTypes;
  const terminologyInfo = TerminologyHelper.retrieveUserTerminologyInfoString();
  return {
    user: {
      ...webAppUser(),
      region: ApplicationInsightsHelper.deploymentRegion,
      displayName: `${firstName} ${lastName}`,
    },
    accessToken: AppHelper.retrieveUserToken(),
    themeColor: CurrentTheme.Theme.PRIMARYCOLOR,
    apiUrls: {
      sopCoachUrl: services.SOP_COACH_WEB,
      skillLearningServiceAPIUrl: services.SKILL_LEARNING,
      instanceUrl: AppHelper.getServerUrl(),
      contentCreationPenk: services.CONTENT_CREATION_DO_PENK_API,
      reelPlayerWeb: services.REEL_PLAYER_WEB,
      // The web app expects this misspelt name.
      clientImpleemntationService: services.CLIENT_IMPLEMENTATION_SERVICE,
      evaluationMicroServiceAPIUrl: services.EVALUATIONS,
      evaluationWebUrl: services.EVALUATION_WEB,
    },
    userContext: AppHelper.UserContexts.LEARNER,
    telemetrySessionId: TelemetryHeaderHelper.getContext().telemetrySessionId,
    instrumentationKey: ApplicationInsightsHelper.connectionString,
    terminologyInfo,
    terminologyInfoString: terminologyInfo,
    languageKey: CurrentLanguage.languageKey,
    ...extras,
  };
}

/**
 * Sends a message to the web app in two ways: a dispatched event arrives at once, a posted message a moment
 * later.
 */
const speechScript = (message: WebAppMessage, origin: string | null) => `
if (window.location.origin === ${JSON.stringify(origin)}) {
  var message = ${JSON.stringify(message)};
  window.postMessage(message, '*');
  try {
    window.dispatchEvent(new MessageEvent('message', { data: message }));
  } catch (error) {
    console.error('[OnboardingMfeSpeech] dispatch failed', error);
  }
}`;

/**
 * The first steps of a new colleague, as a web app with speech recognition. People who close it before they
 * have finished are signed out.
 */
export function OnboardingMfe({ navigation, url, postMessage, containerStyle }: OnboardingMfeProps) {
  const dispatch = useDispatch();
  const host = useRef<WebAppHostHandle>(null);
  const isClosing = useRef(false);
  const address = url || AppHelper.MicroServiceTypes.NEW_JOURNEY_WEB;
  const speechHandlers = useSpeechMessages((message) =>
    host.current?.run(speechScript(message, originOf(address))),
  );
  useEffect(() => ApplicationInsightsHelper.trackEvent(TelemetryEventNames.ONBOARDING_MFE_OPENED), []);

  const close = async () => {
    if (isClosing.current) return;
    isClosing.current = true;
    if (await isOnboardingCompleted()) doDeepLinking(navigation);
    else isClosing.current = await proceedLogout(navigation, dispatch);
  };

  return (
    <WebAppHost
      ref={host}
      service="NEW_JOURNEY_WEB"
      address={url}
      replies={{
        TUVESSA_WEB_LOADED: () => ({ type: 'TUVESSA_DATA_REQUEST', message: onboardingContext(postMessage) }),
      }}
      handlers={speechHandlers}
      closeTypes={['CLOSE_IFRAME']}
      onClose={() => void close()}
      staysOnError
      hasCover
      keepsAwake
      allowsAutoplay
      allowsCapture
      allowsFullscreenVideo
      allowsMixedMedia
      sharesCookies
      statusBarColor={CurrentTheme.Theme.PRIMARYCOLOR}
      pageStyle={containerStyle}
      testID="onboarding"
    />
  );
}
