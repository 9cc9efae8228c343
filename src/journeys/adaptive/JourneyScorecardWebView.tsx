import { useRef } from 'react';
import { getLogoConfigRequest } from '../../auth/forms/getLogoConfigRequest';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { TerminologyHelper } from '../../core/languages/TerminologyHelper';
import { parseJson } from '../../core/lib/parseJson';
import { readRecord } from '../../core/lib/readValues';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import type { ScreenProps } from '../../shell/registry';
import { useLoad } from '../../ui/lists/useLoad';
import { WebAppHost, type WebAppMessage } from '../../webapps/WebAppHost';
import { encodedToken, webAppUser } from '../../webapps/webAppContext';
import { saveScoreCard } from './saveScoreCard';

/** What the learner has achieved in a journey, drawn by a web app. */
export function JourneyScorecardWebView({ navigation, route }: ScreenProps<'JOURNEY_SCORECARD_WEBVIEW'>) {
  const { journeyData, scorecardId } = route.params!;
  const user = webAppUser();
  const logo = useLoad({
    key: ['clientLogo', user.dbPointer],
    load: async () => parseJson(await getLogoConfigRequest({ dbPointer: user.dbPointer }))?.toplogo ?? null,
  });
  const clientLogo = useRef<string | null>(null);
  clientLogo.current = logo.data ?? null;

  const { FLE, SKILL_LEARNING } = AppHelper.MicroServiceTypes;
  const context = () => ({
    type: 'journey-data-response',
    msg: {
      accessToken: encodedToken(),
      languageKey: CurrentLanguage.languageKey,
      themeColor: CurrentTheme.Theme.PRIMARYCOLOR,
      terminologyInfoString: TerminologyHelper.retrieveUserTerminologyInfoString(),
      vantemorAPIUrl: AppHelper.getServerUrl(),
      frontlineenablementMicroServiceAPIUrl: FLE,
      skillOrientedLearningServiceAPIUrl: SKILL_LEARNING,
      logoIdentifier: AppHelper.getLogoIdentifier(),
      user,
      journeyData,
      scoreCardPreviewProps: {
        clientLogo: clientLogo.current,
        scoreCardId: scorecardId,
        isRequestFromApp: true,
      },
    },
  });
  return (
    <WebAppHost
      service="JOURNEY_WEB"
      route="learner-journey-scorecard"
      hasHeader
      replies={{ 'journey-data-request': context }}
      handlers={{
        'save-score-card': ({ msg }: WebAppMessage) => {
          const { learnerScoreCard } = readRecord(msg);
          if (typeof learnerScoreCard === 'string') saveScoreCard(learnerScoreCard);
        },
      }}
      closeTypes={['close-iframe']}
      onClose={() => closeOwnScreen(navigation)}
      isScrollEnabled={false}
      testID="journey-scorecard"
    />
  );
}
