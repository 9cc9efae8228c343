import { AppHelper } from '../core/AppHelper';
import { urlPart } from '../core/lib/urlPart';
import { isStillOpen } from '../shell/navigation/closeScreensAbove';
import { closeOwnScreen } from '../shell/navigation/ownScreen';
import type { ScreenProps } from '../shell/registry';
import { WebAppHost, type WebAppMessage } from './WebAppHost';
import { encodedToken } from './webAppContext';

/** The test of one skill. It is there in English alone, and leaves nothing on the device. */
export function AdaptiveAssesmentWebView({ navigation, route }: ScreenProps<'ADAPTIVE_ASSESMENT_WEB_VIEW'>) {
  const { korvalSkillId, onClose, onAssessmentCompleted, showHeader } = route.params ?? {};
  const { userId, dbPointer } = AppHelper.getAppUser();
  const close = () => {
    if (!isStillOpen(navigation, route.key)) return;
    onClose?.();
    closeOwnScreen(navigation);
  };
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
          // A second press on the page's last button counts for nothing.
          if (isStillOpen(navigation, route.key)) onAssessmentCompleted?.(message);
          close();
        },
      }}
      closeTypes={['close-iframe']}
      onClose={close}
      isPrivate
      testID="adaptive-assessment"
    />
  );
}
