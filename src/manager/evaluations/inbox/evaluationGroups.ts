import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { EvaluationCategory, EvaluationType } from '../../../models/evaluationKinds';
import type { OJTCounts } from '../../OJTAPIHelper';
import { ojtSides } from '../../ojtSides';
import type { Inbox } from './loadInbox';

/**
 * Pending tasks of one kind, shown as a tile. Also has the fields of the first survey or feedback: if it is
 * the only one, a press opens it at once.
 */
export interface EvaluationGroup {
  key: string;
  /** Empty if the server only says that something is pending. */
  count: number | '';
  evaluationCategory?: number | string;
  evaluationType?: number;
  evaluationId?: number;
  evaluationRunId?: number;
  evaluationName?: string;
  isOJT?: boolean;
  ojtType?: string;
  countData?: OJTCounts;
  isForm?: boolean;
  isAssessment?: boolean;
}

const { GENERAL_FEEDBACK, MODULE_FEEDBACK, APPROVAL_APPROVER, APPROVAL_LEARNER } = EvaluationType;
const FEEDBACK = EvaluationType['360_DEGREE_FEEDBACK'];

const kinds: [key: string, type: number, category?: number][] = [
  ['pendingSurveys', GENERAL_FEEDBACK],
  ['moduleSurveys', MODULE_FEEDBACK],
  ['selfFeedback', FEEDBACK, EvaluationCategory.SELF],
  ['peerFeedback', FEEDBACK, EvaluationCategory.PEER],
  ['reporteeFeedback', FEEDBACK, EvaluationCategory.REPORTEE],
  ['managerFeedback', FEEDBACK, EvaluationCategory.MANAGER],
];

const areFormsOn = () => {
  const { formBuilder, trainingWorkflows } = ApplicationSettingsHelper.trainingFormsConfiguration;
  return formBuilder?.isFormBuilderEnabled === true && trainingWorkflows?.isExternalTrainingEnabled === true;
};

function trainingGroups(trainings: Inbox['trainings']): EvaluationGroup[] {
  if (!trainings) return [];
  const items = { ...ojtSides.getOjtTakeItem(trainings), ...ojtSides.getOjtConductItem(trainings) };
  return Object.entries(items).map(([key, [item]]) => ({ ...item, key }));
}

/** One group for each kind of pending task, in the order of the tiles. */
export function evaluationGroups(inbox: Inbox): EvaluationGroup[] {
  const { peopleAnalytics, module, forms } = CurrentLanguage.Language;
  const groups: EvaluationGroup[] = kinds.flatMap(([key, type, category]) => {
    const found = inbox.evaluations.filter(
      ({ evaluationType, evaluationCategory }) =>
        evaluationType === type && (category === undefined || evaluationCategory === category),
    );
    return found.length > 0 ? [{ ...found[0], key, count: found.length }] : [];
  });
  if (inbox.hasAssessments) {
    groups.push({
      key: 'assignmentFeedbacks',
      count: '',
      evaluationCategory: peopleAnalytics.assessments,
      isAssessment: true,
    });
  }
  if (inbox.hasRequestsToApprove) {
    groups.push({
      key: 'approvalRequestsReceived',
      count: '',
      evaluationCategory: module.requestsForApproval,
      evaluationType: APPROVAL_APPROVER,
    });
  }
  if (inbox.hasOwnRequests) {
    groups.push({
      key: 'requestedForApprovals',
      count: '',
      evaluationCategory: module.approvalRequests,
      evaluationType: APPROVAL_LEARNER,
    });
  }
  if (areFormsOn()) {
    groups.push({ key: 'trainingForms', count: '', evaluationCategory: forms.title, isForm: true });
  }
  return [...groups, ...trainingGroups(inbox.trainings)];
}
