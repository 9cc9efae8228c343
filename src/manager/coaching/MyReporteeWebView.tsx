import { useEffect, useEffectEvent, useRef } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { TerminologyHelper } from '../../core/languages/TerminologyHelper';
import { readNumber, readRecord, readRecords } from '../../core/lib/readValues';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { leaveOnce } from '../../shell/navigation/closeScreensAbove';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import type { ParamsOf } from '../../shell/routes';
import { WebAppHost, type WebAppHostHandle, type WebAppMessage } from '../../webapps/WebAppHost';
import { encodedToken, webAppUser } from '../../webapps/webAppContext';
import { defaultKPIManagerTypeId } from '../MetricsAPIHelper';

type Params = Partial<ParamsOf<'MY_REPORTEE_WEB_VIEW'>>;

const ONE_PERSON = 'home_coaching';
/** The web app expects this message as text, unlike all others. */
const BACK = JSON.stringify({ type: 'korval_goBack' });

function contextOf(params: Params): WebAppMessage {
  const { pageToLoad, reportConfiguration, kpiConfiguration, canCoachPeople = true } = params;
  const { COACHING, METRICS, SKILL_LEARNING } = AppHelper.MicroServiceTypes;
  const settings = ApplicationSettingsHelper;
  const me = webAppUser();
  const { userId, userName, firstName, lastName } = readRecord(params.reportee);
  return {
    type: params.postMessageType ?? '',
    msg: {
      accessToken: encodedToken(),
      languageKey: CurrentLanguage.languageKey,
      pageToLoad,
      terminologyInfoString: TerminologyHelper.retrieveUserTerminologyInfoString(),
      reportConfiguration: {
        canShowCoachingOnlyWhenKpiExists: settings.canShowCoachingOnlyWhenKpiExists,
        coachPeople: canCoachPeople,
        ...reportConfiguration,
      },
      kpiConfiguration: { ...kpiConfiguration },
      vantemorAPIUrl: AppHelper.getServerUrl(),
      skillLearningServiceAPIUrl: SKILL_LEARNING,
      metricsMicroServiceAPIUrl: METRICS,
      coachingMicroServiceAPIUrl: COACHING,
      peerCoachingEnabled: settings.peerCoachingEnabled,
      canShowCoachingModule: settings.canShowCoachingModule,
      skillBasedAssessmentsEnabled: settings.isSkillBasedAssessmentsEnabled,
      canShowMetrics: settings.canShowMetrics,
      user:
        pageToLoad === ONE_PERSON ? { userId, dbPointer: me.dbPointer, userName, firstName, lastName } : me,
      managerTypeId: params.managerTypeId ?? defaultKPIManagerTypeId,
    },
  };
}

/** The coaching web app, with the people whom a manager coaches or with one person's results. */
export function MyReporteeWebView({ navigation, route }: ScreenProps<'MY_REPORTEE_WEB_VIEW'>) {
  const params: Params = route.params ?? {};
  const host = useRef<WebAppHostHandle>(null);
  /** The web app can only step back by itself once it runs. */
  const isRunning = useRef(false);
  const close = () => closeOwnScreen(navigation);
  const leave = () => leaveOnce(navigation, route.key, params.onClose);

  const goBack = useEffectEvent(() => {
    if (params.isFromReporteeTree && isRunning.current) host.current?.post(BACK);
    else leave();
  });
  useEffect(() => {
    navigation.setParams({ onGoBack: () => goBack() });
  }, [navigation]);

  return (
    <WebAppHost
      ref={host}
      service="COACHING_WEB"
      hasHeader
      isScrollEnabled={false}
      replies={{
        'reportview-data-request': () => {
          isRunning.current = true;
          return contextOf(params);
        },
      }}
      handlers={{
        show_coaching_view: ({ reporteeInfo }) => {
          const { userId, name, kpi, userDetail, ...coaching } = readRecord(reporteeInfo);
          const { metricType, coachingId, mappingId, primaryMetricName } = coaching;
          navigateToScreen(navigation, RouteNames.COACHING_CREATION_VIEW, {
            reporteeItem: {
              userId: readNumber(userId, 0),
              userName: name,
              userImageUrl: userDetail?.profileImage,
            },
            kpiMetricSummaryItem: { metricScore: kpi },
            // If the message for a saved coaching has no metrics, the coaching keeps those that it has.
            metricType:
              coachingId && !metricType
                ? undefined
                : readRecords(metricType).map(({ metricId, ...metric }) => ({
                    ...metric,
                    metricId: readNumber(metricId, 0),
                  })),
            coachingId,
            mappingId,
            primaryMetricName,
            userDetail,
          });
        },
        korval_showCoachingHistory: ({ userId }) =>
          navigateToScreen(navigation, RouteNames.COACHING_HISTORY_VIEW, {
            reporteeItem: { userId: readNumber(userId, 0) },
          }),
        korval_goBack: close,
      }}
      closeTypes={['close-iframe']}
      onClose={leave}
    />
  );
}
