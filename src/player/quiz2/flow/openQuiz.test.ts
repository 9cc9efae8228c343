import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { LAG } from '../../../core/requests/ownWrites';
import { keyValueStorage } from '../../../platform/keyValueStorage';
import { ViewType } from '../quizTypes';
import { createQuizStore } from '../state/quizStore';
import { testQuiz } from '../testQuiz';
import { createAnswering } from './answering';
import { openQuiz } from './openQuiz';
import { startAttempt } from './startAttempt';

const server = fakeServer({ modularQuizMicroServiceAPIUrl: 'https://quiz.test/' });
const address = { moduleId: 4, activityId: 7, isHostedModule: false, moduleType: 1 };
const started = {
  quizData: testQuiz({ revealQuestionType: 1 }),
  learnerState: { questionId: 'q2', participantRoomId: 'room' },
};

beforeEach(async () => {
  signInWith({}, { userId: 5 });
  await keyValueStorage.multiRemove(['quiz-session-id', 'quiz-session-id-5-a', 'quiz-session-id-5-b']);
  server.answer('getActivityById', { metaInformation: '{"quizId":"a"}', analyticsId: 3 });
  server.answer('available-languages', ['en']);
  server.answer('processing-status', {});
  server.answer('start-quiz', started);
});

async function open(place = address) {
  const store = createQuizStore();
  const answering = createAnswering(store);
  await openQuiz(store, answering, place);
  return { ...store.getState(), store, answering };
}

/** Opens the quiz while the server's replies may be some seconds old. */
async function openWithLag() {
  vi.useFakeTimers();
  const opening = open();
  await vi.advanceTimersByTimeAsync(LAG);
  vi.useRealTimers();
  return opening;
}

it.each([
  { status: { isProcessing: true, isStarting: true }, view: ViewType.Alert },
  { status: { isStarting: true }, view: ViewType.QuestionsView },
  { status: { isStarting: true }, start: { isProcessing: true }, view: ViewType.Alert },
  { status: { lastQuizResult: { summaryResult: [] } }, view: ViewType.ResultView },
  { status: {}, view: ViewType.InstructionView },
  { status: {}, languages: ['fr', 'en'], view: ViewType.LanguageSelection },
])('opens view $view', async ({ status, start, languages, view }) => {
  server.answer('processing-status', status);
  if (start) server.answer('start-quiz', start);
  if (languages) server.answer('available-languages', languages);
  const { quizBaseState } = await open();
  expect(quizBaseState).toMatchObject({ viewType: view, isLoading: false });
});

it('resumes an attempt where the learner left it, ready to be answered', async () => {
  server.answer('processing-status', { isStarting: true });
  const { questionViewState } = await open();
  expect(questionViewState).toMatchObject({ activeQuestionIndex: 1, canShowSubmit: true });
});

it('fails where there is no quiz or no language', async () => {
  server.answer('available-languages', []);
  await expect(open()).rejects.toThrow();
  server.answer('getActivityById', { metaInformation: 'none' });
  await expect(open()).rejects.toThrow();
});

it('finds the session of its attempt again after another quiz was handed in', async () => {
  server.answer('processing-status', { isStarting: true });
  const first = (await open()).quizBaseState.sessionId;
  server.answer('getActivityById', { metaInformation: '{"quizId":"b"}' });
  server.answer('submit-all', { isSuccess: true });
  const other = await open();
  expect(other.quizBaseState.sessionId).toBe(first);
  await other.answering.onSubmitAllQuiz();
  server.answer('getActivityById', { metaInformation: '{"quizId":"a"}' });
  expect((await open()).quizBaseState.sessionId).toBe(first);
});

it.each([
  ['each activity', true],
  ['all activities together', false],
])(
  'resumes a quiz that two activities have, where the server counts attempts for %s',
  async (_, isByActivity) => {
    const sessions = new Map<unknown, string>();
    const placeOf = (activityId: unknown) => (isByActivity ? String(activityId) : '');
    server.answer('processing-status', ({ url }) => {
      const query = new URL(url).searchParams;
      const running = sessions.get(placeOf(query.get('activityId')));
      const isStarting = running === query.get('sessionId');
      return { isStarting, isProcessing: running !== undefined && !isStarting };
    });
    server.answer('start-quiz', ({ body }) => {
      sessions.set(placeOf(body.activityId), body.sessionId);
      return started;
    });
    server.answer('submit-all', ({ body }) => {
      sessions.delete(placeOf(body.activityId));
      return { isSuccess: true };
    });
    const begin = async (activityId: number) => {
      const { store, answering } = await open({ ...address, activityId });
      await startAttempt(store, answering, 1);
      return answering;
    };
    await begin(7);
    await (await begin(8)).onSubmitAllQuiz();
    await begin(8);
    expect((await openWithLag()).quizBaseState.viewType).toBe(ViewType.QuestionsView);
  },
);

it('starts no attempt if the one that was handed in from another activity still seems to be under way', async () => {
  server.answer('processing-status', { isStarting: true });
  server.answer('submit-all', { isSuccess: true });
  await open();
  await (await open({ ...address, activityId: 8 })).answering.onSubmitAllQuiz();
  server.sent = [];
  const replies = [{ isStarting: true }, { lastQuizResult: { summaryResult: [] } }];
  server.answer('processing-status', () => replies.shift());
  expect((await openWithLag()).quizBaseState.viewType).toBe(ViewType.ResultView);
  expect(server.lines().join()).not.toContain('start-quiz');
});

it('shows the result at once, although the server still takes the attempt for that of another device', async () => {
  server.answer('processing-status', { isStarting: true });
  server.answer('submit-all', { isSuccess: true, summaryResult: [{ scoreRate: 40 }] });
  await (await open()).answering.onSubmitAllQuiz();
  server.answer('processing-status', { isProcessing: true });
  expect((await open()).quizBaseState.viewType).toBe(ViewType.ResultView);
});

it.each([
  ['the next attempt, which runs on another device', { isProcessing: true }, ViewType.Alert],
  [
    'the next attempt, although the reply to its start got lost',
    { isStarting: true },
    ViewType.QuestionsView,
  ],
  [
    'the next attempt, also if the server sends no result while one runs',
    { isStarting: true, lastQuizResult: null },
    ViewType.QuestionsView,
  ],
])('shows %s', async (_, status, view) => {
  const result = { isSuccess: true, summaryResult: [{ scoreRate: 40 }] };
  server.answer('processing-status', { isStarting: true });
  server.answer('submit-all', result);
  await (await open()).answering.onSubmitAllQuiz();
  server.answer('processing-status', { lastQuizResult: result, ...status });
  expect((await open()).quizBaseState.viewType).toBe(view);
});

it('does not start a quiz anew that was handed in while another one is under way in the same session', async () => {
  server.answer('processing-status', { isStarting: true });
  server.answer('submit-all', { isSuccess: true, summaryResult: [{ scoreRate: 40 }] });
  const first = await open();
  const name = (quizId: string) =>
    server.answer('getActivityById', { metaInformation: `{"quizId":"${quizId}"}` });
  name('b');
  await open();
  await first.answering.onSubmitAllQuiz();
  await open();
  name('a');
  // The server still shows the attempt as under way.
  const { quizBaseState } = await open();
  expect([quizBaseState.viewType, quizBaseState.sessionId]).toEqual([
    ViewType.ResultView,
    first.quizBaseState.sessionId,
  ]);
});

it('resumes the next attempt from the result although the reply to its start got lost', async () => {
  server.answer('processing-status', { isStarting: true });
  server.answer('submit-all', { isSuccess: true, summaryResult: [{ scoreRate: 40 }] });
  const { store, answering } = await open();
  await answering.onSubmitAllQuiz();
  const takeBack = server.refuse('start-quiz', 504);
  await expect(startAttempt(store, answering, 1)).rejects.toBeDefined();
  takeBack();
  expect((await open()).quizBaseState.viewType).toBe(ViewType.QuestionsView);
});

it('shows no result in another activity with the same quiz', async () => {
  server.answer('processing-status', { isStarting: true });
  server.answer('submit-all', { isSuccess: true, summaryResult: [{ scoreRate: 40 }] });
  await (await open()).answering.onSubmitAllQuiz();
  server.answer('processing-status', {});
  expect((await open({ ...address, activityId: 8 })).quizBaseState.viewType).toBe(ViewType.InstructionView);
});
