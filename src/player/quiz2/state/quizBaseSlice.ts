import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { RevealAnswer, ViewType } from '../quizTypes';
import type { QuizSettings } from '../records';

interface QuizDetails {
  quizId: string;
  sessionId: string;
  activityId: number;
  /** 0: the usage is not tracked. */
  analyticsId: number;
  moduleId?: number;
}

export interface QuizBaseState extends QuizDetails {
  isLoading: boolean;
  quizLanguage: string;
  availableLanguages: string[];
  quizSettings: QuizSettings;
  viewType: ViewType;
  /** Id of the attempt under way, sent with every answer. */
  participantRoomId: string;
  /** The time left when the attempt was started or resumed. */
  remainingTimeInSeconds: number;
  /** The next usage records report the activity as completed. */
  isMarkAsComplete: boolean;
  /** The learner reviews an attempt that was handed in. */
  isReviewQuestions: boolean;
}

export const quizBaseInitialState: QuizBaseState = {
  isLoading: true,
  quizId: '',
  sessionId: '',
  activityId: 0,
  analyticsId: 0,
  quizLanguage: 'en',
  availableLanguages: [],
  quizSettings: {
    markCompletionOnPassing: false,
    numberOfAttemptsAllowed: 1,
    timeLimitMinutes: 0,
    allQuestionsMandatory: false,
    revealAnswersForCorrect: false,
    revealAnswersForAll: false,
    doNotPublishResults: false,
    revealQuestionType: RevealAnswer.Default,
    allowForwardNavigation: false,
    customInstructions: null,
    addCustomInstructions: false,
    passCriteria: 0,
    hideSection: false,
  },
  viewType: ViewType.Loading,
  participantRoomId: '',
  remainingTimeInSeconds: 0,
  isMarkAsComplete: false,
  isReviewQuestions: false,
};

const set =
  <Field extends keyof QuizBaseState>(field: Field) =>
  (state: QuizBaseState, { payload }: PayloadAction<QuizBaseState[Field]>) => ({
    ...state,
    [field]: payload,
  });

/** The quiz as a whole. */
export const quizBaseSlice = createSlice({
  name: 'quizBaseState',
  initialState: quizBaseInitialState,
  reducers: {
    toggleIsLoading: set('isLoading'),
    updateQuizSettings: set('quizSettings'),
    updateAvailableLanguages: set('availableLanguages'),
    updateQuizDetails: (state, { payload }: PayloadAction<QuizDetails>) => ({ ...state, ...payload }),
    updateQuizLanguage: set('quizLanguage'),
    updateViewType: set('viewType'),
    updateQuizExaminationRoomId: set('participantRoomId'),
    updateRemainingTimeInSeconds: set('remainingTimeInSeconds'),
    updateIsMarkAsComplete: set('isMarkAsComplete'),
    toggleIsReviewQuestions: set('isReviewQuestions'),
  },
});

export const quizBaseSliceActions = quizBaseSlice.actions;
export const quizBaseSliceReducer = quizBaseSlice.reducer;
