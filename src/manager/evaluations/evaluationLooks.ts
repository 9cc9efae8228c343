import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { StringTable } from '../../core/languages/en';
import { fillTerms } from '../../core/languages/fillTerms';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { GlyphName } from '../../core/theme/glyphNames';
import type { SvgAsset } from '../../core/theme/SvgAssets';
import type { ColorKey } from '../../core/theme/Theme';
import { EvaluationCategory, EvaluationType, OJTType } from '../../models/evaluationKinds';

type Text = (texts: StringTable) => string;

/** How one kind of task looks in lists and on tiles. */
interface Look {
  title: Text;
  icon: SvgAsset;
  color: ColorKey;
  button: Text;
}

const { SELF, PEER, REPORTEE, MANAGER } = EvaluationCategory;
const { MODULE_FEEDBACK, APPROVAL_LEARNER, APPROVAL_APPROVER } = EvaluationType;
const FEEDBACK = EvaluationType['360_DEGREE_FEEDBACK'];

const training = { icon: 'ojtWithBg', color: 'OJT_COLOR' } as const;
const looks = {
  trainingToTake: { ...training, title: ({ ojt }) => ojt.ojtAttendTitle, button: ({ ojt }) => ojt.viewOJT },
  trainingToConduct: {
    ...training,
    title: ({ ojt }) => ojt.ojtConductTitle,
    button: ({ ojt }) => ojt.startOJT,
  },
  form: {
    title: ({ forms }) => forms.title,
    icon: 'formIcon',
    color: 'FORM_COLOR',
    button: ({ common }) => common.seeAll,
  },
  assessment: {
    title: ({ peopleAnalytics }) => peopleAnalytics.assessments,
    icon: 'assessmentFeedback',
    color: 'ASSESSMENT_FEEDBACK',
    button: ({ activity }) => activity.assignment.evaluate,
  },
  survey: {
    title: ({ peopleEvaluation }) => peopleEvaluation.standaloneSurvey,
    icon: 'standaloneSurvey',
    color: 'STANDALONE_SURVEY_COLOR',
    button: ({ peopleEvaluation }) => peopleEvaluation.takeSurvey,
  },
} satisfies Record<string, Look>;

const provideFeedback: Text = ({ peopleEvaluation }) => peopleEvaluation.provideFeedback;

const unknownFeedback: Look = {
  ...looks.survey,
  title: ({ peopleEvaluation }) => peopleEvaluation.moduleSurvey,
  button: provideFeedback,
};

const feedbackLooks: Record<number, (Look & { glyph: GlyphName; shortTitle: Text }) | undefined> = {
  [SELF]: {
    title: ({ peopleEvaluation }) => peopleEvaluation.selfFeedback,
    shortTitle: ({ peopleEvaluation }) => peopleEvaluation.self,
    icon: 'selfFeedback',
    glyph: 'ojtWithoutBg',
    color: 'SELF_COLOR',
    button: provideFeedback,
  },
  [PEER]: {
    title: ({ peopleEvaluation }) => peopleEvaluation.peerFeedback,
    shortTitle: ({ peopleEvaluation }) => peopleEvaluation.peer,
    icon: 'peerFeedback',
    glyph: 'peerWithoutBg',
    color: 'PEER_COLOR',
    button: provideFeedback,
  },
  [REPORTEE]: {
    title: ({ peopleEvaluation }) => peopleEvaluation.reporteeFeedback,
    shortTitle: ({ peopleEvaluation }) => peopleEvaluation.reportee,
    icon: 'reporteeFeedback',
    glyph: 'reporteeWithoutBg',
    color: 'REPORTEE_COLOR',
    button: provideFeedback,
  },
  [MANAGER]: {
    title: ({ peopleEvaluation }) => peopleEvaluation.managerFeedback,
    shortTitle: ({ peopleEvaluation }) => peopleEvaluation.manager,
    icon: 'managerFeedback',
    glyph: 'managerWithoutBg',
    color: 'MANAGER_COLOR',
    button: provideFeedback,
  },
};

const approvalLooks: Record<number, Look | undefined> = {
  [APPROVAL_LEARNER]: {
    title: ({ peopleEvaluation }) => peopleEvaluation.learningRequests,
    icon: 'learnerApprovalRequestsIcon',
    color: 'APPROVAL_WORKFLOW_COLOR',
    button: ({ common }) => common.seeAll,
  },
  [APPROVAL_APPROVER]: {
    title: ({ peopleEvaluation }) => peopleEvaluation.requestsToApprove,
    icon: 'approvalApproverIcon',
    color: 'APPROVAL_WORKFLOW_COLOR',
    button: ({ common }) => common.takeAction,
  },
};

const moduleSurvey: Look = {
  title: ({ peopleEvaluation }) => peopleEvaluation.moduleSurvey,
  icon: 'moduleSurvey',
  color: 'MODULE_SURVEY_COLOR',
  button: ({ peopleEvaluation }) => peopleEvaluation.takeSurvey,
};

interface Flags {
  isOJT?: boolean;
  ojtType?: string;
  isForm?: boolean;
  isAssessment?: boolean;
}

function lookOfTask({ isOJT, ojtType, isForm, isAssessment }: Flags): Look | undefined {
  if (isOJT) return ojtType === OJTType.TAKE ? looks.trainingToTake : looks.trainingToConduct;
  if (isForm) return looks.form;
  return isAssessment ? looks.assessment : undefined;
}

function lookOfType(category: number, type: number): Look {
  if (type === FEEDBACK) return feedbackLooks[category] ?? unknownFeedback;
  return type === MODULE_FEEDBACK ? moduleSurvey : (approvalLooks[type] ?? looks.survey);
}

/** A task that is also an approval has the icon and colour of an approval, but its own title. */
const pictured = (category: number, type: number, flags: Flags): Look =>
  approvalLooks[type] ?? lookOfTask(flags) ?? lookOfType(category, type);

const translate = (text: Text) => fillTerms(text(CurrentLanguage.Language));

/** Titles, icons and colours of everything that waits for an answer, an evaluation or an approval. */
export const evaluationLooks = {
  getEvaluationCategoryText(
    category: number,
    type: number,
    isOJT = false,
    isForm = false,
    ojtType?: string,
    isAssessment = false,
  ): string {
    const look = lookOfTask({ isOJT, isForm, ojtType, isAssessment }) ?? lookOfType(category, type);
    return translate(look.title);
  },

  getEvaluationCategoryShortText(category: number): string | undefined {
    const look = feedbackLooks[category];
    return look && translate(look.shortTitle);
  },

  getEvaluationCategoryIcon(
    category: number,
    type: number,
    isOJT = false,
    isForm = false,
    isAssessment = false,
  ): SvgAsset {
    return pictured(category, type, { isOJT, isForm, isAssessment }).icon;
  },

  getEvaluationCategoryWithoutBgIcon(category: number, type: number): GlyphName {
    return (type === FEEDBACK && feedbackLooks[category]?.glyph) || 'standaloneSurveyWithoutBg';
  },

  getEvaluationCategoryIconColor(
    category: number,
    type: number,
    isOJT = false,
    isForm = false,
    isAssessment = false,
  ): string {
    return CurrentTheme.Theme[pictured(category, type, { isOJT, isForm, isAssessment }).color] ?? '';
  },

  getButtonText(
    is360: boolean,
    isOJT = false,
    isForm = false,
    ojtType?: string,
    isAssessment = false,
    type = 0,
  ): string {
    const task = lookOfTask({ isOJT, isForm, ojtType, isAssessment });
    return translate((task ?? (is360 ? unknownFeedback : (approvalLooks[type] ?? looks.survey))).button);
  },

  getAvatarColor(index: number): string {
    const { Theme } = CurrentTheme;
    return Theme[`AVATAR_COLOR_${index + 1}` as 'AVATAR_COLOR_1'] || Theme.PRIMARYCOLOR;
  },
};
