import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { AnswerSaveRecord, LearnerState, QuestionRecord, ResultRecord, SectionRecord } from '../records';
import {
  getActiveSectionByQuestionId,
  getAllQuestionsFromSections,
  getSectionIndexBySectionId,
  getUnAnsweredQuestionsCount,
  getUpdatedSectionsWithAnswers,
  getUpdatedSectionWithSelectedQuestion,
  getUpdatedSelectedAnswerIds,
  isLastQuestion,
  isSameChoice,
} from './questions';

interface QuestionViewState {
  sections: SectionRecord[];
  /** The questions of all sections, in the order in which the learner sees them. */
  questions: QuestionRecord[];
  activeSectionId: string | null;
  activeSectionIndex: number;
  activeQuestionId: string | null;
  activeSectionTitle: string | null;
  activeQuestionIndex: number;
  learnerState: LearnerState;
  /**
   * The button below the question submits. In a quiz that reveals answers, this also means that the options
   * can still be chosen.
   */
  canShowSubmit: boolean;
  isSaving: boolean;
  /** The quiz is being handed in. */
  isSubmitting: boolean;
  isTimeOver: boolean;
  isShowExplanation: boolean;
  answerSaveResponse: AnswerSaveRecord | ResultRecord | null;
  submitAllResponse: ResultRecord;
  isLastQuestion: boolean;
  unAnsweredQuestionsCount: number;
  /** The active question counts as answered and saved. */
  isSaved: boolean;
  activeQuestion: QuestionRecord | null;
  /** The active question with a choice that is not yet in `sections`. */
  selectedQuestion: QuestionRecord | null;
}

const loadedAt = new Date().toISOString();

export const questionViewInitialState: QuestionViewState = {
  sections: [],
  questions: [],
  activeSectionId: null,
  activeSectionIndex: 0,
  activeQuestionId: null,
  activeSectionTitle: null,
  activeQuestionIndex: -1,
  learnerState: {
    quizId: '',
    answerIds: [],
    questionId: '',
    captureTime: loadedAt,
    expiredTime: loadedAt,
    participantRoomId: '',
    sectionId: '',
  },
  canShowSubmit: false,
  isSaving: false,
  isSubmitting: false,
  isTimeOver: false,
  isShowExplanation: false,
  answerSaveResponse: null,
  submitAllResponse: {
    leftAttempts: 0,
    summaryResult: [],
    visibilityOfReAttemptButton: false,
    visibilityOfReviewButton: false,
    quizData: null,
    isSuccess: false,
    learnerState: null,
    questionConcept: null,
    errorDetails: null,
    quizStatus: 0,
  },
  isLastQuestion: false,
  unAnsweredQuestionsCount: 0,
  isSaved: false,
  activeQuestion: null,
  selectedQuestion: null,
};

interface ActiveQuestionPayload {
  currentQuestionId: string;
  isRevealAnswer: boolean;
  isRevealCorrectness: boolean;
}

interface SavePayload {
  saveResponse: AnswerSaveRecord;
  /** The question with the learner's newest choice. */
  currentQuestion: QuestionRecord;
  isRevealAnswer: boolean;
}

const withSections = (state: QuestionViewState, sections: SectionRecord[]): QuestionViewState => {
  const questions = getAllQuestionsFromSections(sections);
  return { ...state, sections, questions, unAnsweredQuestionsCount: getUnAnsweredQuestionsCount(questions) };
};

const isHeldByServer = ({ answers }: QuestionRecord) =>
  answers.some(({ isActive, isCorrect }) => isActive === true || isCorrect !== null);

const set =
  <Field extends keyof QuestionViewState>(field: Field) =>
  (state: QuestionViewState, { payload }: PayloadAction<QuestionViewState[Field]>) => ({
    ...state,
    [field]: payload,
  });

/** The questions, the one on show, and what the learner has chosen. */
export const questionViewSlice = createSlice({
  name: 'questionViewState',
  initialState: questionViewInitialState,
  reducers: {
    updateSections: (state, { payload }: PayloadAction<SectionRecord[]>) => ({
      ...state,
      sections: payload,
      unAnsweredQuestionsCount: getUnAnsweredQuestionsCount(getAllQuestionsFromSections(payload)),
    }),
    updateLearnerState: set('learnerState'),
    updateQuestions: set('questions'),

    updateActiveQuestionId: (state, { payload }: PayloadAction<ActiveQuestionPayload>) => {
      const { questions, sections, isShowExplanation } = state;
      const { isRevealAnswer, isRevealCorrectness } = payload;
      const found = getActiveSectionByQuestionId(questions, payload.currentQuestionId);
      const activeQuestion = questions[found.questionIndex] ?? null;
      const isLast = isLastQuestion(questions, found.questionIndex);
      const isSaved = activeQuestion !== null && isHeldByServer(activeQuestion);
      const isToBeSaved = isSaved ? isShowExplanation : isRevealAnswer || isRevealCorrectness;
      return {
        ...state,
        activeQuestionId: found.questionId,
        activeSectionId: found.sectionInfo?.sectionId ?? null,
        activeSectionTitle: found.sectionInfo?.title ?? null,
        activeSectionIndex: getSectionIndexBySectionId(sections, found.sectionInfo?.sectionId),
        activeQuestionIndex: activeQuestion ? found.questionIndex : -1,
        activeQuestion,
        isLastQuestion: isLast,
        isSaved,
        canShowSubmit: (isLast && !isRevealAnswer) || isToBeSaved,
        selectedQuestion: null,
        answerSaveResponse: null,
      };
    },

    updateSelectedOption: (
      state,
      { payload }: PayloadAction<{ questionItem: QuestionRecord; optionNumber: number }>,
    ) => {
      const { questionItem, optionNumber } = payload;
      const { chosenAnswerIdsByLearner, type, answers } = questionItem;
      const chosen = getUpdatedSelectedAnswerIds(chosenAnswerIdsByLearner, optionNumber, type);
      const question = { ...questionItem, chosenAnswerIdsByLearner: chosen };
      return {
        ...state,
        activeQuestion: question,
        selectedQuestion: question,
        isSaved: answers.some(({ isActive }) => isActive === true),
      };
    },

    toggleIsSaving: set('isSaving'),
    toggleIsSubmitting: set('isSubmitting'),
    toggleIsTimeOver: set('isTimeOver'),
    toggleIsShowExplanation: (state, { payload }: PayloadAction<boolean>) => ({
      ...state,
      isShowExplanation: payload,
      canShowSubmit: payload ? isLastQuestion(state.questions, state.activeQuestionIndex) : !state.isSaved,
    }),

    /** Writes a choice into `sections` and `questions` before the server has it. */
    updateQuestionsUntilAutoSave: (state, { payload }: PayloadAction<QuestionRecord>) =>
      withSections(state, getUpdatedSectionWithSelectedQuestion(state.sections, payload)),

    /**
     * Adds the server's reply to the question that was saved. The learner may have opened another question or
     * changed the choice since: neither is touched.
     */
    updateAnswerSaveResponse: (state, { payload }: PayloadAction<SavePayload>) => {
      const { saveResponse, currentQuestion, isRevealAnswer } = payload;
      const { sections, questions, activeQuestionIndex, activeQuestionId, selectedQuestion } = state;
      const saved = withSections(
        state,
        getUpdatedSectionsWithAnswers(sections, currentQuestion, saveResponse),
      );
      if (currentQuestion.questionId !== activeQuestionId) return saved;
      const isPending = selectedQuestion !== null && !isSameChoice(selectedQuestion, currentQuestion);
      return {
        ...saved,
        isSaved: true,
        answerSaveResponse: saveResponse,
        selectedQuestion: isPending ? selectedQuestion : null,
        canShowSubmit: !isRevealAnswer && isLastQuestion(questions, activeQuestionIndex),
      };
    },

    updateSubmitAllResponse: (state, { payload }: PayloadAction<ResultRecord>) => {
      const sections = payload.quizData?.sections ?? [];
      return {
        ...state,
        answerSaveResponse: payload,
        submitAllResponse: payload,
        selectedQuestion: null,
        sections,
        questions: getAllQuestionsFromSections(sections),
      };
    },
  },
});

export const questionViewSliceActions = questionViewSlice.actions;
export const questionViewSliceReducer = questionViewSlice.reducer;
