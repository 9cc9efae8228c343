import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { keyValueStorage } from '../../../platform/keyValueStorage';
import { ViewType } from '../quizTypes';
import type { QuizSettings } from '../records';
import { questionViewSliceActions } from '../state/questionViewSlice';
import { createQuizStore } from '../state/quizStore';
import { revealModes, testQuiz } from '../testQuiz';
import { createAnswering } from './answering';
import { nextStep } from './nextStep';
import { beginAttempt } from './startAttempt';

const server = fakeServer({ modularQuizMicroServiceAPIUrl: 'https://quiz.test/' });

function open(settings: QuizSettings = {}) {
  const store = createQuizStore();
  const answering = createAnswering(store);
  const onConfirm = vi.fn();
  const learnerState = { questionId: 'q1', participantRoomId: 'room' };
  beginAttempt(store, answering, { quizData: testQuiz(settings), learnerState });
  const view = () => store.getState().questionViewState;
  const choose = (optionNumber: number) => {
    const questionItem = view().activeQuestion!;
    store.dispatch(questionViewSliceActions.updateSelectedOption({ questionItem, optionNumber }));
  };
  return { store, answering, view, choose, step: () => nextStep(store.getState()), onConfirm };
}

/** What reached the server: each answer as "q1:2", and "all" where the quiz was handed in. */
const received = () =>
  server.sent.map(({ path, body }) =>
    path.includes('submit-all') ? 'all' : `${body.questionId}:${body.chosenAnswerIds}`,
  );

const judged = ({ body }: { body: any }) => ({
  isSuccess: true,
  questionConcept: {
    answers: [1, 2].map((optionNumber) => ({ optionNumber, isCorrect: optionNumber === 1 })),
    answerExplanation: `About ${body.questionId}`,
  },
});
const result = { isSuccess: true, summaryResult: [{ isMainScoreRate: true, isPassed: false }] };

beforeEach(() => {
  signInWith({}, { userId: 5 });
  server.answer('quiz-learners/', { isSuccess: true });
  server.answer('submit-all', result);
});

it.each([
  { mode: 'none', steps: ['save', 'save', 'confirm'], last: 'confirm' },
  { mode: 'correctness', steps: ['save', 'move', 'save', 'move', 'save'], last: null },
  {
    mode: 'answer',
    steps: ['save', 'explain', 'move', 'save', 'explain', 'move', 'save', 'explain', 'submit'],
    last: null,
  },
  { mode: 'both', steps: ['save', 'move', 'save', 'move', 'save', 'none'], last: 'none' },
] as const)('leads through a quiz that reveals: $mode', async ({ mode, steps, last }) => {
  if (mode !== 'none') server.answer('quiz.test/quiz-learners/', judged);
  server.answer('submit-all', result);
  const { answering, view, choose, step, store, onConfirm } = open(revealModes[mode]);
  const taken: string[] = [];
  let chosenFor = '';
  for (const _ of steps) {
    if (chosenFor !== view().activeQuestionId) choose(1);
    chosenFor = view().activeQuestionId!;
    taken.push(step());
    answering.onPressNext(onConfirm);
    await vi.waitFor(() => expect(view().isSaving).toBe(false));
  }
  expect(taken).toEqual(steps);
  if (last) {
    expect(store.getState().quizBaseState.viewType).toBe(ViewType.QuestionsView);
    expect(onConfirm).toHaveBeenCalledTimes(last === 'confirm' ? 1 : 0);
    await answering.onSubmitAllQuiz();
  }
  expect(received()).toEqual(['q1:1', 'q2:1', 'q3:1', 'all']);
  expect(store.getState().quizBaseState).toMatchObject({
    viewType: ViewType.ResultView,
    isMarkAsComplete: true,
  });
});

it('leaves a newer choice alone when the reply to an older one arrives', async () => {
  const reply = server.hold('quiz-learners/');
  const { answering, view, choose } = open();
  choose(1);
  answering.goTo(1);
  choose(2);
  answering.goTo(0);
  choose(2);
  await reply({ isSuccess: true });
  await answering.close();
  expect(received()).toEqual(['q1:1', 'q2:2', 'q1:2']);
  expect(view().questions.map((one) => one.chosenAnswerIdsByLearner)).toEqual([[2], [2], null]);
});

it('sends what is missing before the quiz is handed in, and says when that fails', async () => {
  const { answering, view, choose, store } = open();
  const mend = server.refuse('quiz-learners/');
  choose(1);
  answering.goTo(1);
  await answering.onSubmitAllQuiz();
  expect(server.showAlert).toHaveBeenCalledOnce();
  expect(received()).not.toContain('all');
  expect(view()).toMatchObject({ isSaving: false, isSubmitting: false });
  mend();
  server.sent.length = 0;
  await answering.onSubmitAllQuiz();
  expect(received()).toEqual(['q1:1', 'all']);
  expect(store.getState().quizBaseState.viewType).toBe(ViewType.ResultView);
});

it('hands in once when time runs out meanwhile, without the open choice', async () => {
  const reply = server.hold('quiz-learners/');
  const { answering, choose, step, view, onConfirm } = open();
  choose(1);
  answering.goTo(1);
  choose(2);
  const ends = [answering.onTimeOut(), answering.onTimeOut()];
  await reply({ isSuccess: true });
  server.refuse('submit-all', 503);
  await Promise.all(ends);
  expect(received()).toEqual(['q1:1', 'all']);
  expect(step()).toBe('submit');
  server.answer('submit-all', result);
  answering.onPressNext(onConfirm);
  answering.onPressNext(onConfirm);
  await vi.waitFor(() => expect(view().isSaving).toBe(false));
  expect(received()).toEqual(['q1:1', 'all', 'all']);
});

it.each([
  ['is too late', 409, ['q1:1', 'all']],
  ['found the server busy', 429, ['q1:1']],
])('once time is up, hands in without an answer only if it %s', async (_, status, sent) => {
  const { answering, choose } = open();
  server.refuse('quiz-learners/', status);
  choose(1);
  answering.goTo(1);
  await vi.waitFor(() => expect(received()).toEqual(['q1:1']));
  server.sent.length = 0;
  await answering.onTimeOut();
  expect(received()).toEqual(sent);
});

it('where answers are revealed, sends a choice left behind only when the learner hands in', async () => {
  const { answering, choose, view } = open(revealModes.both);
  choose(2);
  answering.goTo(1);
  await answering.close();
  expect(received()).toEqual([]);
  expect(view().unAnsweredQuestionsCount).toBe(2);
  await answering.onSubmitAllQuiz();
  expect(received()).toEqual(['q1:2', 'all']);
});

it('does not send an answer again whose question was left while it was being saved', async () => {
  const reply = server.hold('quiz-learners/');
  const { answering, choose, onConfirm } = open(revealModes.both);
  choose(2);
  answering.onPressNext(onConfirm);
  answering.goTo(1);
  await reply({ isSuccess: true });
  server.answer('submit-all', result);
  await answering.onSubmitAllQuiz();
  expect(received()).toEqual(['q1:2', 'all']);
});

it('stays on a question whose answer could not be saved, and ignores a second tap', async () => {
  const { answering, view, choose, onConfirm } = open();
  server.answer('quiz-learners/', { isSuccess: false });
  choose(2);
  answering.onPressNext(onConfirm);
  answering.onPressNext(onConfirm);
  await vi.waitFor(() => expect(view().isSaving).toBe(false));
  expect(received()).toEqual(['q1:2']);
  expect(server.showSnackbar).toHaveBeenCalledOnce();
  expect(view()).toMatchObject({
    activeQuestionIndex: 0,
    selectedQuestion: { chosenAnswerIdsByLearner: [2] },
  });
});

it('completes by passing where the quiz says so, and forgets the session', async () => {
  await keyValueStorage.setItem('quiz-session-id', 'mine');
  const { answering, store } = open({ markCompletionOnPassing: true });
  await answering.onSubmitAllQuiz();
  expect(store.getState().quizBaseState.isMarkAsComplete).toBe(false);
  expect(await keyValueStorage.getItem('quiz-session-id')).toBeNull();
});
