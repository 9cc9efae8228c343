import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { LogHelper } from '../../../core/telemetry/LogHelper';
import { keyValueStorage } from '../../../platform/keyValueStorage';
import { dialogs } from '../../../ui/dialogs/dialogs';
import { ViewType } from '../quizTypes';
import type { QuizSettings } from '../records';
import { questionViewSliceActions } from '../state/questionViewSlice';
import { quizBaseSliceActions } from '../state/quizBaseSlice';
import { createQuizStore } from '../state/quizStore';
import { revealModes, testQuiz } from '../testQuiz';
import { createAnswering } from './answering';
import { nextStep } from './nextStep';
import { beginAttempt, startAttempt } from './startAttempt';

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
  server.sent
    .filter(({ method }) => method === 'POST')
    .map(({ path, body }) =>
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

it('sends unsaved answers before the quiz is handed in, and says so if that fails', async () => {
  const { answering, view, choose, store } = open();
  const mend = server.refuse('quiz-learners/');
  choose(1);
  answering.goTo(1);
  const log = vi.spyOn(LogHelper, 'logError').mockResolvedValue();
  await answering.onSubmitAllQuiz();
  expect(server.showAlert).toHaveBeenCalledOnce();
  expect(log.mock.calls).toMatchObject([[{ componentName: 'Themed quiz submission' }]]);
  expect(received()).not.toContain('all');
  expect(view()).toMatchObject({ isSaving: false, isSubmitting: false });
  mend();
  server.sent.length = 0;
  await answering.onSubmitAllQuiz();
  expect(received()).toEqual(['q1:1', 'all']);
  expect(store.getState().quizBaseState.viewType).toBe(ViewType.ResultView);
});

it('hands in only once when the time runs out, without the open choice', async () => {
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

it('takes the message about a failed hand-in away when the time runs out', async () => {
  const { result: shown } = renderHook(dialogs.use);
  server.showAlert.mockImplementationOnce(dialogs.show);
  const { answering } = open();
  const mend = server.refuse('submit-all', 503);
  await act(answering.onSubmitAllQuiz);
  expect(shown.current).toHaveLength(1);
  mend();
  await act(answering.onTimeOut);
  expect(shown.current).toEqual([]);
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

type Quiz = ReturnType<typeof open>;
const leave = ({ answering }: Quiz) => answering.close().catch(() => 'asks');
it.each([
  ['is left', leave, ['q1:1']],
  [
    'is left, even if a gateway replies in the end',
    leave,
    ['q1:1'],
    async () => new Response('', { status: 504 }),
  ],
  ['is handed in', ({ answering }: Quiz) => answering.onSubmitAllQuiz(), ['q1:1', 'q1:1']],
  ['ends with its time', ({ answering }: Quiz) => answering.onTimeOut(), ['q1:1', 'q1:1']],
])(
  'on a silent line, tries few answers when it %s, and all of them at the next try',
  async (_, end, sent, reply = () => Promise.reject(new TypeError('Aborted'))) => {
    vi.useFakeTimers();
    const mend = server.answer('quiz-learners/', () => {
      return new Promise((resolve) => setTimeout(() => resolve(reply()), 60_000));
    });
    const quiz = open();
    const { answering, choose, onConfirm } = quiz;
    for (const next of [2, 1]) {
      choose(1);
      answering.goTo(next);
    }
    choose(1);
    answering.onPressNext(onConfirm);
    await vi.advanceTimersByTimeAsync(1000);
    const hasEnded = vi.fn();
    void end(quiz).then(hasEnded);
    await vi.advanceTimersByTimeAsync(sent.length * 60_000);
    vi.useRealTimers();
    expect(hasEnded).toHaveBeenCalledOnce();
    expect(received()).toEqual(sent);
    expect(server.showSnackbar).not.toHaveBeenCalled();
    mend();
    server.sent.length = 0;
    await end(quiz);
    const answers = received().filter((one) => one !== 'all');
    expect(answers.sort()).toEqual(['q1:1', 'q2:1', 'q3:1']);
  },
);

it.each([
  ['gets lost', () => Promise.reject(new TypeError('Failed to fetch'))],
  ['finds the server busy', async () => new Response('', { status: 503 })],
])('is left without a question if only the first request %s', async (_, fail) => {
  const { answering, choose } = open();
  const mend = server.answer('quiz-learners/', () => {
    mend();
    return fail();
  });
  choose(1);
  await answering.close();
  expect(received()).toEqual(['q1:1', 'q1:1']);
});

it.each([
  ['an answer that is refused twice', [2], { isSuccess: false }, 2],
  ['an answer that gets an empty reply twice', [2], null, 2],
  ['a refused choice that was taken back', [2, 2], { isSuccess: false }, 1],
])('can be handed in despite %s', async (_, taps, reply, tries) => {
  const { answering, choose, store } = open();
  server.answer('quiz-learners/', reply);
  server.answer('submit-all', result);
  for (const optionNumber of taps) choose(optionNumber);
  for (let time = 1; time < tries; time++) await answering.onSubmitAllQuiz();
  expect(received()).not.toContain('all');
  await answering.onSubmitAllQuiz();
  expect(store.getState().quizBaseState.viewType).toBe(ViewType.ResultView);
});

it('can be left with a refused answer after a second try', async () => {
  const { answering, choose } = open();
  server.answer('quiz-learners/', { isSuccess: false });
  choose(2);
  answering.goTo(1);
  await expect(answering.close()).rejects.toBeTruthy();
  expect(server.showSnackbar).not.toHaveBeenCalled();
  await answering.close();
  expect(server.showSnackbar).toHaveBeenCalledTimes(1);
});

it.each([
  ['an answer that is refused twice', 'none', [2], [0, 1]],
  ['a refused choice that was taken back', 'none', [2, 2], [1]],
  ['an answer that is refused twice, of which nothing is revealed', 'both', [2], [0, 1]],
] as const)('the button leads past %s', async (_, mode, taps, places) => {
  const { answering, choose, view, onConfirm } = open(revealModes[mode]);
  server.answer('quiz-learners/', { isSuccess: false });
  for (const optionNumber of taps) choose(optionNumber);
  for (const place of places) {
    answering.onPressNext(onConfirm);
    await vi.waitFor(() => expect(view().isSaving).toBe(false));
    expect(view().activeQuestionIndex).toBe(place);
  }
});

it.each([
  ['has it', 504, { lastQuizResult: result }, ViewType.ResultView],
  ['has it and takes no second one', 400, { lastQuizResult: result }, ViewType.ResultView],
  [
    'has the attempt on another device',
    400,
    { isProcessing: true, lastQuizResult: result },
    ViewType.QuestionsView,
  ],
  ['still waits for it', 504, { isStarting: true, lastQuizResult: result }, ViewType.QuestionsView],
  ['knows nothing', 504, null, ViewType.QuestionsView],
])('asks for the state of the quiz when the hand-in fails: the server %s', async (_, code, status, view) => {
  const { answering, store } = open();
  server.refuse('submit-all', code);
  server.answer('processing-status', status);
  await answering.onSubmitAllQuiz();
  expect(store.getState().quizBaseState.viewType).toBe(view);
  expect(server.showAlert).toHaveBeenCalledTimes(view === ViewType.ResultView ? 0 : 1);
});

it('does not show the result of the attempt before as its own', async () => {
  const { answering, store } = open();
  await answering.onSubmitAllQuiz();
  beginAttempt(store, answering, {
    quizData: testQuiz(),
    learnerState: { questionId: 'q1', participantRoomId: 'next' },
  });
  server.refuse('submit-all', 504);
  server.answer('processing-status', { lastQuizResult: result });
  await answering.onSubmitAllQuiz();
  expect(store.getState().quizBaseState.viewType).toBe(ViewType.QuestionsView);
});

it('in a quiz that reveals answers, sends an unsaved choice only when the learner hands in', async () => {
  const { answering, choose, view } = open(revealModes.both);
  choose(2);
  answering.goTo(1);
  await answering.close();
  expect(received()).toEqual([]);
  expect(view().unAnsweredQuestionsCount).toBe(2);
  await answering.onSubmitAllQuiz();
  expect(received()).toEqual(['q1:2', 'all']);
});

it('sends an answer only once if the learner moves on while it is being saved', async () => {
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

it('shows the right answer to a choice that an earlier visit has saved', async () => {
  server.answer('quiz.test/quiz-learners/', judged);
  const { store, answering, view, onConfirm } = open();
  const quizData = testQuiz(revealModes.both);
  quizData.sections[0].questions[0].chosenAnswerIdsByLearner = [2];
  beginAttempt(store, answering, { quizData, learnerState: { questionId: 'q1', participantRoomId: 'room' } });
  answering.onPressNext(onConfirm);
  await vi.waitFor(() => expect(view().isSaving).toBe(false));
  expect(view().questions[0].answers[0].isCorrect).toBe(true);
});

it.each([
  ['at once', false],
  ['from another question', true],
])('sends a submitted answer again if its save fails and the learner leaves %s', async (_, isElsewhere) => {
  const { answering, choose, view, onConfirm } = open(revealModes.both);
  const mend = server.refuse('quiz-learners/', 503);
  choose(2);
  answering.onPressNext(onConfirm);
  if (isElsewhere) {
    await vi.waitFor(() => expect(view().isSaving).toBe(false));
    mend();
    answering.goTo(1);
    choose(2);
  }
  const leaving = answering.close();
  mend();
  await leaving;
  expect(received()).toEqual(['q1:2', 'q1:2']);
});

it('sends an answer again that "Next" could not save if the learner swipes on', async () => {
  const { answering, choose, view, onConfirm } = open();
  const mend = server.refuse('quiz-learners/', 503);
  choose(2);
  answering.onPressNext(onConfirm);
  await vi.waitFor(() => expect(view().isSaving).toBe(false));
  mend();
  answering.goTo(1);
  await vi.waitFor(() => expect(received()).toEqual(['q1:2', 'q1:2']));
});

const leaving = ({ answering }: Quiz) => answering.close();
const handIn = ({ answering }: Quiz) => answering.onSubmitAllQuiz();
const goBack = ({ answering }: Quiz) => answering.goTo(0);
const pressNext = ({ answering, onConfirm }: Quiz) => answering.onPressNext(onConfirm);
it.each([
  ['the learner moves on in the meantime', {}, [handIn, goBack]],
  ['the learner leaves in the meantime', {}, [handIn, leaving]],
  [
    'the time runs out while the learner leaves',
    {},
    [goBack, leaving, ({ answering }: Quiz) => answering.onTimeOut()],
  ],
  ['the learner submits the last one and leaves', revealModes.correctness, [pressNext, leaving]],
])('is handed in after all answers, even if %s', async (_, settings, acts) => {
  const quiz = open(settings);
  const reply = server.hold('quiz-learners/');
  server.answer('submit-all', result);
  for (const next of [1, 2]) {
    quiz.choose(1);
    quiz.answering.goTo(next);
  }
  quiz.choose(1);
  const ends = acts.map((act) => act(quiz));
  await reply({ isSuccess: true });
  await Promise.all(ends);
  expect(received().sort()).toEqual(['all', 'q1:1', 'q2:1', 'q3:1']);
  expect(received().at(-1)).toBe('all');
});

it('keeps trying on a silent line if the player closes while the learner leaves', async () => {
  vi.useFakeTimers();
  const { answering, choose } = open();
  const mend = server.answer('quiz-learners/', () => {
    return new Promise((_, reject) => setTimeout(() => reject(new TypeError('Aborted')), 60_000));
  });
  choose(1);
  const player = { current: true };
  const leaving = answering.close(player);
  player.current = false;
  await vi.advanceTimersByTimeAsync(1000);
  mend();
  await vi.advanceTimersByTimeAsync(60_000);
  vi.useRealTimers();
  await leaving;
  expect(received()).toEqual(['q1:1', 'q1:1']);
});

it.each([0, 55_000])('asks once a silent line has lost the save that began %i ms ago', async (age) => {
  vi.useFakeTimers();
  const { answering, choose, onConfirm } = open();
  server.answer('quiz-learners/', { isSuccess: false });
  choose(1);
  answering.onPressNext(onConfirm);
  await vi.advanceTimersByTimeAsync(1000);
  server.answer('quiz-learners/', () => {
    return new Promise((_, reject) => setTimeout(() => reject(new TypeError('Aborted')), 60_000));
  });
  answering.onPressNext(onConfirm);
  await vi.advanceTimersByTimeAsync(age);
  const ask = vi.fn();
  void answering.close().catch(ask);
  await vi.advanceTimersByTimeAsync(60_000 - age);
  vi.useRealTimers();
  expect(ask).toHaveBeenCalledOnce();
  expect(received()).toEqual(['q1:1', 'q1:1']);
});

it('takes an answer back on the server, even if that is refused at first', async () => {
  const { answering, choose } = open();
  choose(1);
  answering.goTo(1);
  answering.goTo(0);
  choose(1);
  const mend = server.answer('quiz-learners/', { isSuccess: false });
  await answering.onSubmitAllQuiz();
  mend();
  await answering.onSubmitAllQuiz();
  expect(received()).toEqual(['q1:1', 'q1:', 'q1:', 'all']);
});

it('reports all time once, whatever fails', async () => {
  vi.useFakeTimers();
  const { answering, choose } = open();
  const afterOneSecond = async (act: () => unknown) => {
    await vi.advanceTimersByTimeAsync(1000);
    await act();
  };
  choose(1);
  await afterOneSecond(() => answering.pick('q2'));
  choose(1);
  await afterOneSecond(() => answering.goTo(2));
  choose(1);
  const mend = server.refuse('quiz-learners/');
  await afterOneSecond(answering.onSubmitAllQuiz);
  mend();
  server.refuse('submit-all');
  await afterOneSecond(answering.onSubmitAllQuiz);
  await afterOneSecond(answering.onSubmitAllQuiz);
  server.answer('submit-all', result);
  await afterOneSecond(answering.onSubmitAllQuiz);
  vi.useRealTimers();
  const times = server.sent.filter(({ body }) => body).map(({ body }) => body.timeSpent);
  expect(received()).toEqual(['q1:1', 'q2:1', 'q3:1', 'q3:1', 'all', 'all', 'all']);
  expect(times).toEqual([0, 2000, 1000, 2000, 0, 1000, 2000]);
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

it('accepts null for empty values, and numbers that come as texts', async () => {
  const question = (number: number) => ({
    questionId: `q${number}`,
    type: '2',
    answers: ['1', '2'].map((optionNumber) => ({ optionNumber, isCorrect: null })),
    chosenAnswerIdsByLearner: null,
  });
  server.answer('start-quiz', {
    quizData: {
      settings: { revealQuestionType: '1' },
      sections: [
        { sectionId: 's1', questions: null },
        { sectionId: 's2', questions: [question(1)] },
      ],
    },
    learnerState: null,
  });
  server.answer('quiz-learners/quiz', {
    isSuccess: true,
    questionConcept: { answers: [{ optionNumber: '2', isCorrect: true }], answerExplanation: null },
  });
  const store = createQuizStore();
  store.dispatch(
    quizBaseSliceActions.updateQuizDetails({ ...store.getState().quizBaseState, quizId: 'quiz' }),
  );
  const answering = createAnswering(store);
  await startAttempt(store, answering, 1);
  const view = () => store.getState().questionViewState;
  const questionItem = view().activeQuestion!;
  store.dispatch(questionViewSliceActions.updateSelectedOption({ questionItem, optionNumber: 2 }));
  expect(nextStep(store.getState())).toBe('save');
  answering.onPressNext(vi.fn());
  await vi.waitFor(() => expect(view().isSaved).toBe(true));
  expect(received()).toContain('q1:2');
  expect(view().questions[0].answers[1]).toMatchObject({ optionNumber: 2, isCorrect: true });
});

it('if the quiz asks for it, completes only by passing; forgets the session', async () => {
  await keyValueStorage.setItem('quiz-session-id', 'mine');
  const { answering, store } = open({ markCompletionOnPassing: true });
  await answering.onSubmitAllQuiz();
  expect(store.getState().quizBaseState.isMarkAsComplete).toBe(false);
  expect(await keyValueStorage.getItem('quiz-session-id')).toBeNull();
});
