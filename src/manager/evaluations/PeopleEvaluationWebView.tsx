import { useEffect, useEffectEvent } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { FileProcessing } from '../../core/files/FileProcessing';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readRecord } from '../../core/lib/readValues';
import { showSnackbar } from '../../core/notices';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { rememberAnsweredSurvey } from '../../modules/answeredSurveys';
import { leaveOnce } from '../../shell/navigation/closeScreensAbove';
import { AppHeader } from '../../shell/navigation/headers/AppHeader';
import type { ScreenProps } from '../../shell/registry';
import type { ParamsOf } from '../../shell/routes';
import { LoadingMask } from '../../ui/LoadingMask';
import { DataFetchAndDisplayPattern, LoadFailureView } from '../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../ui/lists/useLoad';
import { downloadPageFile } from '../../webapps/downloadPageFile';
import { WebAppHost, type WebAppMessage } from '../../webapps/WebAppHost';
import { evaluationMessage, isSurvey } from './evaluationMessage';
import { findEvaluation, type OpenedEvaluation } from './findEvaluation';

type Params = ParamsOf<'PEOPLE_EVALUATION_WEB_VIEW'>;

/** Props for a screen that embeds this one. The route's own parameters win over them. */
type OwnProps = Partial<
  Pick<
    Params,
    | 'evaluationCategory'
    | 'evaluationId'
    | 'evaluationRunId'
    | 'evaluationType'
    | 'isContentSurvey'
    | 'onClose'
    | 'postMessageType'
  >
>;

const proofUpload = {
  contextType: FileProcessing.FileContextTypes.EVALUATION_RESPONSE_ATTACHMENT,
  reply: (proof: object, request: WebAppMessage) => {
    const { question, questionResponses } = readRecord(request.message);
    return {
      type: 'captured-file-question',
      message: { proof, question: question ?? null, questionResponses: questionResponses ?? [] },
    };
  },
};

/** The web app in which surveys and feedback are answered. */
export function PeopleEvaluationWebView({
  navigation,
  route,
  ...own
}: ScreenProps<'PEOPLE_EVALUATION_WEB_VIEW'> & OwnProps) {
  const given = Object.entries(route.params ?? {}).filter(([, value]) => value);
  const params = { ...own, ...Object.fromEntries(given) } as Params;
  const { eventData, entityId, isFromNotification = false, isSelfAssessmentForLXPGrowth } = params;

  const { height } = useWindowDimensions();
  const maxHeight = height - height / (height > 750 ? 7 : 12);

  const notified = useLoad({
    key: ['evaluation', eventData, entityId],
    load: () => findEvaluation({ eventData, entityId }),
    isEnabled: isFromNotification,
  });

  const close = () => leaveOnce(navigation, route.key, params.onClose);

  const isAnswered = isFromNotification && notified.data === null;
  const leaveAnswered = useEffectEvent(() => {
    const { alreadySubmittedMessage, surveyAlreadySubmittedMessage } =
      CurrentLanguage.Language.peopleEvaluation;
    close();
    showSnackbar({
      text: isSurvey(params) ? surveyAlreadySubmittedMessage : alreadySubmittedMessage,
      backgroundColor: CurrentTheme.Theme.WARNING,
    });
  });
  useEffect(() => {
    if (isAnswered) leaveAnswered();
  }, [isAnswered]);

  const handlers = {
    'standalone-survey-completed': () => {
      rememberAnsweredSurvey(notified.data ?? params);
      // It may be the survey of a class, which can also be answered from the inbox or a notification.
      fireRefreshEvents('answeredEvaluation', 'answeredClassSurvey');
      params.onSurveyCompleted?.();
    },
    'evaluation-audience-completed': (message: WebAppMessage) => {
      fireRefreshEvents('answeredEvaluation');
      if (isSelfAssessmentForLXPGrowth) close();
      params.onEvaluationCompleted?.(message);
    },
    'evaluation-proof-download': ({ message }: WebAppMessage) => downloadPageFile(readRecord(message).file),
    'close-iframe': () => {
      fireRefreshEvents('answeredEvaluation');
      close();
    },
  };

  const showPage = (opened: OpenedEvaluation) => (
    <WebAppHost
      service="EVALUATION_WEB"
      hasCacheBuster
      hasHeader={params.showHeader}
      replies={{
        'evaluation-data-request': () => evaluationMessage(opened, params, Number(own.evaluationRunId ?? 0)),
      }}
      uploads={{ 'evaluation-proof-upload': proofUpload }}
      handlers={handlers}
      onClose={close}
      isScrollEnabled={PlatformHelper.isiOS()}
      pageStyle={PlatformHelper.isiOS() && !isSelfAssessmentForLXPGrowth && { maxHeight }}
      testID="people-evaluation"
    />
  );

  if (!isFromNotification) {
    return showPage({
      evaluationId: Number(params.evaluationId ?? 0),
      evaluationRunId: Number(params.evaluationRunId ?? 0),
      categoryId: params.evaluationCategory ?? 0,
      evaluationName: params.evaluationName ?? '',
    });
  }
  return (
    <DataFetchAndDisplayPattern
      {...notified}
      showFetchingMessage={() => (
        <LoadingMask text={CurrentLanguage.Language.common.fetchingView.loadingText} />
      )}
      showEmptyData={() => null}
      showOfflineNotAvailableMessage={() => (
        <View style={[CommonStyles.flex, CommonStyles.bgColor]}>
          {!params.showHeader && <AppHeader navigation={navigation} />}
          <LoadFailureView retry={notified.retry} />
        </View>
      )}
      showData={() => showPage(notified.data!)}
    />
  );
}
