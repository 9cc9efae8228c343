import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { AppEvents } from '../../core/events/AppEvents';
import { parseJson } from '../../core/lib/parseJson';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { session } from '../../core/session/session';
import { LogHelper } from '../../core/telemetry/LogHelper';
import type { QuizSettingsRecord } from '../../models/quiz/QuizSettings';
import { QuizAttempt } from './QuizAttempt';
import { QuizViewMode } from './QuizViewMode';
import { address, loadQuiz, quizRecord, signIn } from './testQuiz';

const server = fakeServer();
const calls = { goBack: vi.fn(), onSubmitted: vi.fn() };
const requests = (part: string) => server.sent.filter(({ path }) => path.includes(part));
const answersIn = (body: any) =>
  body.questionAnswers.map((entry: any) => parseJson(entry.participantAnswerData).answers);

function goOffline() {
  server.isOffline = true;
  session.setOnlineStatus(false);
}
const queued = async () =>
  (await OfflineHelper.openDb()).all<any>('SELECT * FROM PresistSyncData ORDER BY rowid');

/** Opens the quiz as the server has it; by default, the attempt is under way. */
async function open(
  settings: QuizSettingsRecord,
  more: object = { participantStatus: QuizViewMode.ANSWERING },
) {
  server.answer('getQuizForParticipant', quizRecord(settings, more));
  const attempt = new QuizAttempt({ ...address, ...calls, userId: 7, quiz: await loadQuiz() });
  attempt.countDownTimerRef.current = { getCurrentTime: () => 300_000 };
  return attempt;
}
const reopen = async () => new QuizAttempt({ ...address, ...calls, userId: 7, quiz: await loadQuiz() });

beforeEach(async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  vi.clearAllMocks();
  signIn();
  const database = await OfflineHelper.openDb();
  for (const table of ['quizSavedData', 'quizSubmittedData', 'PresistSyncData', 'ServiceResponses']) {
    await database.exec(`DELETE FROM ${table}`);
  }
  server.answer('ResponsesForParticipant', { status: true });
});
afterEach(() => vi.useRealTimers());

it.each([
  [1, [2, 3, 3], []],
  [3, [1, 3, 1], [3]],
])('question %i after choosing %j', async (number, choices, expected) => {
  const attempt = await open({});
  for (const option of choices) attempt.changeSelectedAnswer(option, number - 1);
  expect(attempt.quizQuestionAnswers[number - 1].getParticipantAnswers()).toEqual(expected);
});

it('keeps a timed quiz on the device every 10 s and on the server every 30 s, and goes on from there', async () => {
  const attempt = await open({ allowedDuration: 10 });
  attempt.saves.saveQuizResponse();
  attempt.changeSelectedAnswer(2, 0);
  attempt.onIndexChanged(1);
  attempt.changeSelectedAnswer(3, 1);
  await vi.advanceTimersByTimeAsync(10_500);
  expect(requests('save')).toHaveLength(0);
  const resumed = await reopen();
  expect(resumed.quizQuestionAnswers.map((question) => question.getParticipantAnswers())).toEqual([
    [2],
    [3],
    [],
  ]);
  expect(resumed.currentQuestionNumber).toBe(1);
  expect(resumed.quizResponseToSave.TimeLeftToComplete).toBe(300_000);

  await vi.advanceTimersByTimeAsync(20_000);
  expect(requests('save').map(({ body }) => answersIn(body))).toEqual([[[2], [3], []]]);
  await attempt.saves.close();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(requests('save')).toHaveLength(2);
});

it('resumes an attempt that was started and answered offline', async () => {
  server.answer('getQuizForParticipant', quizRecord({}));
  await loadQuiz();
  goOffline();
  const attempt = await reopen();
  expect(attempt.quizViewMode).toBe(QuizViewMode.NOT_STARTED);
  attempt.start();
  attempt.changeSelectedAnswer(2, 0);
  expect(await attempt.saves.close()).toBe(true);
  const resumed = await reopen();
  expect(resumed.quizViewMode).toBe(QuizViewMode.ANSWERING);
  expect(resumed.quizQuestionAnswers[0].getParticipantAnswers()).toEqual([2]);

  await resumed.setSubmittedConfirmationStatus();
  expect((await queued()).map(({ dataToSave }) => answersIn(parseJson(dataToSave)))).toEqual([[[2], [], []]]);
  expect((await reopen()).quizViewMode).toBe(QuizViewMode.SUBMITTED);
});

it('notifies the learner and the lists which modules were assigned after a failure', async () => {
  const attempt = await open({ isPassNeeded: true });
  const fire = vi.spyOn(AppEvents, 'fire');
  server.answer('submitQuiz', { status: true, assignedRemedials: [{ name: 'Back to the basics' }] });
  await attempt.setSubmittedConfirmationStatus();
  expect(server.showAlert.mock.lastCall?.[0].message).toContain('Back to the basics');
  expect(fire).toHaveBeenCalledWith('refreshTodo');
});

it('hands in once, though the time runs out meanwhile, and saves nothing after that', async () => {
  const attempt = await open({ allowedDuration: 1 });
  attempt.saves.saveQuizResponse();
  attempt.changeSelectedAnswer(2, 0);
  const accept = server.hold('submitQuiz');
  const submitting = attempt.setSubmittedConfirmationStatus();
  const timeUp = attempt.timeUpNotification();
  await accept({ status: true });
  await Promise.all([submitting, timeUp]);
  await attempt.timeUpNotification();
  attempt.onIndexChanged(2);
  await attempt.saves.close();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(server.sent.filter(({ method }) => method === 'POST')).toHaveLength(1);
  expect(calls.onSubmitted).toHaveBeenCalledTimes(1);
  expect(attempt.quizViewMode).toBe(QuizViewMode.SUBMITTED);
  expect(await (await OfflineHelper.openDb()).all('SELECT * FROM quizSavedData')).toEqual([]);
  // The stored reply also shows the quiz as submitted.
  goOffline();
  expect((await reopen()).quizViewMode).toBe(QuizViewMode.SUBMITTED);
});

it.each([
  ['a fault of the server', () => server.refuse('submitQuiz'), 0],
  ['attempts that are used up', () => server.refuse('submitQuiz', 400, { errorCode: 'KOR_Quiz_001' }), 1],
  ['a no', () => server.answer('submitQuiz', false), 0],
])('keeps the answers after %s, for another try', async (_, refuse, alerts) => {
  const attempt = await open({ allowedDuration: 1 });
  const camera = { stopCapturing: vi.fn(), startCapturing: vi.fn() };
  attempt.learnerCameraRef.current = camera;
  attempt.changeSelectedAnswer(2, 0);
  const takeBack = refuse();
  attempt.countDownTimerRef.current = { getCurrentTime: () => 0 };
  const log = vi.spyOn(LogHelper, 'logError').mockResolvedValue();
  await attempt.timeUpNotification();
  expect(log.mock.calls).toMatchObject([[{ componentName: 'Quiz submission' }]]);
  expect([server.showAlert, server.showSnackbar].map(({ mock }) => mock.calls.length)).toEqual([
    alerts,
    1 - alerts,
  ]);
  expect(camera.startCapturing).toHaveBeenCalledTimes(1);
  expect(attempt.quizViewMode).toBe(QuizViewMode.TIMEUP_NOTIFICATION);
  // When the quiz opens again, the time is still up.
  expect((await reopen()).quizResponseToSave).toMatchObject({ TimeLeftToComplete: 1 });

  takeBack();
  await attempt.setSubmittedConfirmationStatus();
  expect(answersIn(requests('submitQuiz')[1].body)).toEqual([[2], [], []]);
  expect(attempt.quizViewMode).toBe(QuizViewMode.SUBMITTED);
});

it('reports a submission that can be neither sent nor queued', async () => {
  const attempt = await open({});
  goOffline();
  vi.spyOn(OfflineHelper, 'persistSyncData').mockResolvedValue(false);
  await attempt.setSubmittedConfirmationStatus();
  expect(server.showSnackbar).toHaveBeenCalledTimes(1);
  expect([attempt.quizViewMode, attempt.isHandedIn]).toEqual([QuizViewMode.ANSWERING, false]);
});

it('makes answers final one by one, and hands in with the last', async () => {
  const attempt = await open({ shouldRevealExplanationByQuestion: true });
  await attempt.submitQuestion();
  expect(requests('save')).toHaveLength(0);
  for (const position of [0, 1]) {
    attempt.onIndexChanged(position);
    attempt.changeSelectedAnswer(2, position);
    await attempt.submitQuestion();
  }
  attempt.onIndexChanged(2);
  attempt.changeSelectedAnswer(1, 2);
  await attempt.saves.saveParticipantQuestionResponse();
  // The third answer is not final yet, so it is not sent.
  expect(answersIn(requests('save').at(-1)!.body)).toEqual([[2], [2], []]);

  const takeBack = server.refuse('submitQuiz');
  await attempt.submitQuestion();
  expect(attempt.quizQuestionAnswers[2].isAnswerSaved()).toBe(false);
  takeBack();
  await attempt.submitQuestion();
  expect(answersIn(requests('submitQuiz').at(-1)!.body)).toEqual([[2], [2], [1]]);
  expect(attempt.quizQuestionAnswers[2].isAnswerSaved()).toBe(true);
  expect(attempt.quizViewMode).toBe(QuizViewMode.ANSWERING);
  expect(attempt.usage.updateCurrentUsageAnalytics().markComplete).toBe(true);
});

it('leaves an answer final that was explained offline', async () => {
  await open({ shouldRevealExplanationByQuestion: true });
  goOffline();
  const attempt = await reopen();
  attempt.changeSelectedAnswer(2, 0);
  await attempt.submitQuestion();
  attempt.onIndexChanged(1);
  attempt.changeSelectedAnswer(1, 1);
  await attempt.saves.close();
  const { quizQuestionAnswers } = await reopen();
  expect(quizQuestionAnswers.map((question) => question.isAnswerSaved())).toEqual([true, false, false]);
});

it('leaves an answer open that only the server’s copy calls final, perhaps from before a reset', async () => {
  const responseQuestionList = [{ questionNumber: 1, participantAnswers: [2], answeredOn: 1 }];
  const attempt = await open(
    { shouldRevealExplanationByQuestion: true },
    {
      participantStatus: QuizViewMode.ANSWERING,
      metaData: JSON.stringify({ responseQuestionList, finalAnswers: [1] }),
    },
  );
  expect(attempt.quizQuestionAnswers[0].isAnswerSaved()).toBe(false);
  await attempt.saves.close();
  expect((await reopen()).quizQuestionAnswers[0].isAnswerSaved()).toBe(false);
});

it('asks once for the newest state if an answer is made final as soon as it is chosen', async () => {
  const attempt = await open({ shouldRevealExplanationByQuestion: true });
  const sent = async (position: number) => {
    const before = server.sent.length;
    attempt.onIndexChanged(position);
    attempt.changeSelectedAnswer(2, position);
    await attempt.submitQuestion();
    return server.sent.slice(before).map(({ path }) => path.match(/get|save|submit/)?.[0]);
  };
  expect([await sent(0), await sent(1), await sent(2)]).toEqual([
    ['get', 'save'],
    ['get', 'save'],
    ['get', 'submit'],
  ]);
});

it('after the last failed attempt at an exam, notifies the lists of new modules and reviews from the start', async () => {
  const refresh = vi.fn();
  AppEvents.bind('refreshTodo', refresh);
  const attempt = await open({ passCriteria: 50, isPassNeeded: true, allowOnlyForwardNavigation: true });
  attempt.onIndexChanged(2);
  server.answer('submitQuiz', { status: true, assignedRemedials: [{ name: 'Knots' }] });
  await attempt.setSubmittedConfirmationStatus();
  AppEvents.unbind('refreshTodo', refresh);
  expect(refresh).toHaveBeenCalledTimes(1);
  attempt.review();
  expect(attempt.currentQuestionNumber).toBe(0);
});

it('closes a quiz with a duplicate question, once and without saving', async () => {
  const { questionAnswers } = quizRecord();
  const attempt = await open(
    {},
    {
      participantStatus: QuizViewMode.ANSWERING,
      questionAnswers: questionAnswers.map((question) => ({ ...question, questionNo: 1 })),
    },
  );
  await attempt.saves.close();
  expect(requests('save')).toHaveLength(0);
  expect([server.showSnackbar, calls.goBack].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
});
