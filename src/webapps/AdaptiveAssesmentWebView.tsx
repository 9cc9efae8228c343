import { AppHelper } from '../core/AppHelper';
import { urlPart } from '../core/lib/urlPart';
import { isStillOpen, leaveOnce } from '../shell/navigation/closeScreensAbove';
import type { ScreenProps } from '../shell/registry';
import { WebAppHost, type WebAppMessage } from './WebAppHost';
import { encodedToken } from './webAppContext';

/** A web app that tests one skill. It exists only in English, and keeps nothing on the device. */
export function AdaptiveAssesmentWebView({ navigation, route }: ScreenProps<'ADAPTIVE_ASSESMENT_WEB_VIEW'>) {
  const { korvalSkillId, onClose, onAssessmentCompleted, showHeader } = route.params ?? {};
  const { userId, dbPointer } = AppHelper.getAppUser();
  const close = () => leaveOnce(navigation, route.key, onClose);
  return (
    <WebAppHost
      service="ADAPTIVE_ASSESSMENT"
      route={`questions?assesseeId=${urlPart(dbPointer)}_${userId}&languageCode=en&skills=${urlPart(korvalSkillId)}`}
      hasHeader={showHeader}
      replies={{
        'reportview-data-request': () => ({
          type: 'reportview-data-response',
          msg: {
            accessToken: encodedToken(),
            languageKey: 'en',
            terminologyInfoString: '',
            userId,
            dbPointer,
            // The web app calls its own service by this name.
            vantemorAPIUrl: AppHelper.MicroServiceTypes.ADAPTIVE_ASSESSMENT,
          },
        }),
      }}
      handlers={{
        'adaptive-assessment-data-response': (message: WebAppMessage) => {
          // Report the result only once, even if the page's last button is pressed twice.
          if (isStillOpen(navigation, route.key)) onAssessmentCompleted?.(message);
          close();
        },
      }}
      closeTypes={['close-iframe']}
      onClose={close}
      leavesNoCookies
      testID="adaptive-assessment"
    />
  );
}
