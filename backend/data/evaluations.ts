export interface Evaluation {
  evaluationId: number;
  evaluationRunId: number;
  evaluationName: string;
  /** 1 a module's own survey, 2 feedback on a person, 3 a survey for everybody. */
  evaluationType: number;
  /** For feedback: 1 on oneself, 2 on a peer, 3 on a reportee, 4 on the manager. */
  evaluationCategory: number;
  moduleId?: number;
  /** Days until it ends. */
  endsIn?: number;
  /** Everybody has answered it already. */
  isAnswered?: boolean;
  /** Asks one person alone, by user name. */
  only?: string;
  isMandatory?: boolean;
  /** 1: begun. */
  completedStatus?: number;
  /** For feedback: who it is about, by user name, and the round it belongs to. */
  about?: string[];
  evaluationRunName?: string;
}

/** Surveys and feedback that people are asked for. A notification refers to the first one. */
export const evaluations: Evaluation[] = [
  {
    evaluationId: 51,
    evaluationRunId: 51,
    evaluationName: 'A better canteen',
    evaluationType: 3,
    evaluationCategory: 0,
    endsIn: 9,
  },
  {
    evaluationId: 52,
    evaluationRunId: 52,
    evaluationName: 'Your first month',
    evaluationType: 3,
    evaluationCategory: 0,
    isAnswered: true,
  },
  {
    evaluationId: 53,
    evaluationRunId: 530,
    evaluationName: 'How was “Reading the wind”?',
    evaluationType: 1,
    evaluationCategory: 0,
    moduleId: 1111,
  },
  {
    evaluationId: 54,
    evaluationRunId: 540,
    evaluationName: 'How was “Tower rescue, hands on”?',
    evaluationType: 1,
    evaluationCategory: 0,
    moduleId: 1116,
  },
  {
    evaluationId: 55,
    evaluationRunId: 550,
    evaluationName: 'Working at height: what would make it safer?',
    evaluationType: 3,
    evaluationCategory: 0,
    endsIn: 3,
    only: 'jonas',
    completedStatus: 1,
  },
  {
    evaluationId: 59,
    evaluationRunId: 590,
    evaluationName: 'How safe do you feel at work?',
    evaluationType: 3,
    evaluationCategory: 0,
    endsIn: 2,
    only: 'olga',
    isMandatory: true,
  },
  {
    evaluationId: 56,
    evaluationRunId: 560,
    evaluationName: 'Leading a crew',
    evaluationType: 2,
    evaluationCategory: 1,
    endsIn: 12,
    only: 'jonas',
    about: ['jonas'],
    evaluationRunName: 'Yearly round',
  },
  {
    evaluationId: 57,
    evaluationRunId: 570,
    evaluationName: 'Working together on board',
    evaluationType: 2,
    evaluationCategory: 3,
    endsIn: 12,
    only: 'jonas',
    about: ['mila', 'kofi', 'wei', 'lars', 'ingrid'],
    evaluationRunName: 'Yearly round',
    completedStatus: 1,
  },
  {
    evaluationId: 58,
    evaluationRunId: 580,
    evaluationName: 'Ready for the next step?',
    evaluationType: 2,
    evaluationCategory: 3,
    only: 'jonas',
    about: ['kofi'],
    evaluationRunName: 'Apprentices',
  },
];

/** Modules that end with a survey page in place of an evaluation, by their id. */
const surveyPages: Record<number, number> = { 1311: 8 };

/** The fields with which a module's record says that it ends with a survey. */
export function surveyFieldsOf(moduleId: number) {
  const surveyId = surveyPages[moduleId];
  if (surveyId) return { isSurveyEnabled: true, surveyId, previewUrl: `{origin}/web/surveys/${surveyId}` };
  return evaluations.some((one) => one.moduleId === moduleId) ? { isSurveyEnabled: true } : {};
}
