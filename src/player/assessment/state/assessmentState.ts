import { legacy_createStore } from '@reduxjs/toolkit';
import type { Moment } from '../../../core/dates/measuredTime';
import { QuestionType } from '../../quiz2/quizTypes';
import { getUpdatedSelectedAnswerIds } from '../../quiz2/state/questions';
import type { AssessedSkill, AssessmentQuestion, SessionRecord } from '../records';

export const ViewTypes = {
  InstructionView: 'InstructionView',
  InstructionRocketAnalogyView: 'InstructionRocketAnalogyView',
  AssessmentView: 'AssessmentView',
  ResultView: 'ResultView',
} as const;
export type ViewTypes = (typeof ViewTypes)[keyof typeof ViewTypes];

export interface AskedQuestion {
  questionId: string | number | undefined;
  questionNumber: number;
  /** Null until it is judged. */
  isCorrect: boolean | null;
}

export interface AssessmentState {
  viewType: ViewTypes;
  skillData: AssessedSkill;
  currentQuestion: Partial<AssessmentQuestion>;
  /** Empty while the engine has sent none. */
  nextQuestion: Partial<AssessmentQuestion>;
  sessionDetails: Partial<SessionRecord>;
  isSubmitting: boolean;
  isSubmitted: boolean;
  isCorrect: boolean;
  startTime: Moment | null;
  lifeLinesAvailable: number;
  timerDuration: number;
  currentProficiency: number;
  canReduceLifeLineCount: boolean;
  questionsList: AskedQuestion[];
  streakCount: number;
  isLevelledUp: boolean;
}

export const assessmentInitialState: AssessmentState = {
  viewType: ViewTypes.InstructionView,
  skillData: {},
  currentQuestion: {},
  nextQuestion: {},
  sessionDetails: {},
  isSubmitting: false,
  isSubmitted: false,
  isCorrect: false,
  startTime: null,
  lifeLinesAvailable: 3,
  timerDuration: 60,
  currentProficiency: 0,
  canReduceLifeLineCount: false,
  questionsList: [],
  streakCount: 0,
  isLevelledUp: false,
};

const set =
  <Field extends keyof AssessmentState>(field: Field) =>
  (state: AssessmentState, payload: AssessmentState[Field]): AssessmentState => ({
    ...state,
    [field]: payload,
  });

const changes = {
  setViewType: set('viewType'),
  setSkillData: set('skillData'),
  setStreakCount: set('streakCount'),
  setIsLevelledUp: set('isLevelledUp'),
  setCurrentQuestion(state: AssessmentState, currentQuestion: Partial<AssessmentQuestion>) {
    const asked = {
      questionId: currentQuestion.id,
      questionNumber: state.questionsList.length + 1,
      isCorrect: null,
    };
    return { ...state, currentQuestion, questionsList: [...state.questionsList, asked] };
  },
  setNextQuestion: set('nextQuestion'),
  setSessionDetails: set('sessionDetails'),
  setIsSubmitting: set('isSubmitting'),
  setIsSubmitted: set('isSubmitted'),
  setStartTime: set('startTime'),
  setLifeLinesAvailable: set('lifeLinesAvailable'),
  setTimerDuration: set('timerDuration'),
  setCurrentProficiency: set('currentProficiency'),
  setIsCorrect(state: AssessmentState, isCorrect: boolean) {
    const { id } = state.currentQuestion;
    const questionsList = state.questionsList.map((one) =>
      one.questionId === id ? { ...one, isCorrect } : one,
    );
    return { ...state, isCorrect, questionsList };
  },
  setCanReduceLifelineCount: set('canReduceLifeLineCount'),
  /** Selects or deselects one option, counted from 1. */
  setSelectedOptions(state: AssessmentState, optionNumber: number) {
    const { currentQuestion } = state;
    const chosenAnswerIdsByLearner = getUpdatedSelectedAnswerIds(
      currentQuestion.chosenAnswerIdsByLearner,
      optionNumber,
      QuestionType.MultipleSelection,
    );
    return { ...state, currentQuestion: { ...currentQuestion, chosenAnswerIdsByLearner } };
  },
};

type Changes = typeof changes;
type ActionName = keyof Changes;
export interface AssessmentAction {
  type: string;
  payload: unknown;
}

const SLICE = 'AdaptiveAssessmentSlice';

export const assessmentActions = Object.fromEntries(
  Object.keys(changes).map((name) => [name, (payload: unknown) => ({ type: `${SLICE}/${name}`, payload })]),
) as { [Name in ActionName]: (payload: Parameters<Changes[Name]>[1]) => AssessmentAction };

export function reducer(
  state = assessmentInitialState,
  { type, payload }: AssessmentAction,
): AssessmentState {
  const [slice, name] = type.split('/');
  return slice === SLICE && name in changes ? changes[name as ActionName](state, payload as never) : state;
}

export const createAssessmentStore = () => legacy_createStore(reducer, assessmentInitialState);
export type AssessmentStore = Pick<
  ReturnType<typeof createAssessmentStore>,
  'getState' | 'dispatch' | 'subscribe'
>;

/** An organisation without a scale of its own has the five levels that are built in. */
export const highestLevel = ({ proficiencyScaleLevels }: AssessedSkill): number =>
  proficiencyScaleLevels?.length || 5;
