import { AppHelper } from '../../core/AppHelper';
import { getAvailableLanguagesForEvaluations } from '../../core/languages/CurrentLanguage';
import { TerminologyHelper } from '../../core/languages/TerminologyHelper';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { StorageHelper } from '../../core/storage/StorageHelper';
import type { ParamsOf } from '../../shell/routes';
import type { WebAppMessage } from '../../webapps/WebAppHost';
import { encodedToken } from '../../webapps/webAppContext';
import type { OpenedEvaluation } from './findEvaluation';

const SURVEY = 'survey-learner-response';
const EVALUATION = 'evaluation-data-response';

export const isSurvey = ({ postMessageType }: { postMessageType?: string }) => postMessageType === SURVEY;

/** The message to the web app that says who answers which evaluation. */
export async function evaluationMessage(
  opened: OpenedEvaluation,
  params: ParamsOf<'PEOPLE_EVALUATION_WEB_VIEW'>,
  ownRunId = 0,
): Promise<WebAppMessage> {
  const { userId, firstName, lastName } = AppHelper.getAppUser();
  const { evaluationId, evaluationRunId, categoryId, evaluationName } = opened;
  const { postMessageType: type, userCompletion, evaluationType, isContentSurvey = false } = params;
  const isKnown = Boolean(evaluationId && evaluationRunId);
  const learner = {
    availableLanguages: JSON.stringify(getAvailableLanguagesForEvaluations()),
    accessToken: encodedToken(),
    languageKey: await StorageHelper.getItemOrNull(StorageHelper.keys.keyLanguage),
    terminologyInfoString: TerminologyHelper.retrieveUserTerminologyInfoString(),
    evaluatorUserId: userId,
    userId,
    evaluationMicroServiceAPIUrl: AppHelper.MicroServiceTypes.EVALUATIONS,
    userName: `${firstName} ${lastName}`,
    canUseKorvalFont: AppHelper.canUseKorvalFont(),
    evaluationName,
    evaluationRunId: isKnown ? evaluationRunId : ownRunId,
    userCompletion: userCompletion && JSON.stringify(userCompletion),
    ...(params.isLxpGrowthClient && { skill: params.skill, isLxpGrowthClient: true }),
    ...(isKnown && { evaluationId }),
    ...(isSurvey(params) && { isContentSurvey, ...(evaluationType && { evaluationType }) }),
  };
  if (type !== EVALUATION) return { type, surveyLearnerData: learner };
  const { isFrontlineUsecaseEnabled } = ApplicationSettingsHelper;
  return {
    type,
    evaluationData: { categoryId, isFrontlineUsecase: isFrontlineUsecaseEnabled, ...learner },
  };
}
