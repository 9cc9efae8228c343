import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { ActivityTypes } from '../../core/activityTypes';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { session } from '../../core/session/session';
import { deliverUsage } from '../analytics/deliverUsage';
import { usageRecord } from '../analytics/usageRecord';
import { QuizAttempt } from './QuizAttempt';
import { QuizParticipantApi } from './QuizParticipantApi';
import { QuizViewMode } from './QuizViewMode';
import { address, loadQuiz, quizRecord, signIn } from './testQuiz';

const server = fakeServer();
const { NOT_STARTED, ANSWERING, SUBMITTED } = QuizViewMode;
const options = { ...address, userId: 7, goBack: () => {}, onSubmitted: () => {} };
const open = async () => new QuizAttempt({ ...options, quiz: await loadQuiz() });
const arrived = (part: string) => server.lines().filter((line) => line.includes(part)).length;

const complete = () =>
  deliverUsage({
    ...address,
    activityId: address.quizId,
    activityType: ActivityTypes.QUIZ,
    flag: 'true',
    hasOwnId: true,
    isPageClosing: false,
    onSentFromQueue: () => {},
    record: usageRecord({ markComplete: true }, { analyticsId: 1, closingActivity: true }),
  });

beforeEach(async () => {
  signIn();
  session.storeUserToken('token');
  const database = await OfflineHelper.openDb();
  for (const table of [
    'quizSavedData',
    'quizSubmittedData',
    'PresistSyncData',
    'AnalyticsSyncData',
    'ServiceResponses',
  ]) {
    await database.exec(`DELETE FROM ${table}`);
  }
  server.answer('', { status: true });
  server.answer('getQuizForParticipant', quizRecord());
});

/** Starts the quiz offline and answers the first question. */
async function beginOffline() {
  await loadQuiz();
  session.setOnlineStatus(false);
  const attempt = await open();
  await QuizParticipantApi.updateQuizParticipantStatus(address);
  attempt.start();
  attempt.changeSelectedAnswer(2, 0);
  await attempt.saves.close();
  return attempt;
}

it('opens the quiz as the device has it until the server has all queued requests', async () => {
  const attempt = await beginOffline();
  session.setOnlineStatus(true);
  const takeBack = server.refuse('startParticipantQuiz', 502);
  const resumed = await open();
  expect(resumed.quizViewMode).toBe(ANSWERING);
  expect(resumed.quizQuestionAnswers[0].getParticipantAnswers()).toEqual([2]);

  // The server refuses the start, so the answers wait behind it, and the completion behind the answers.
  await attempt.setSubmittedConfirmationStatus();
  expect(attempt.quizViewMode).toBe(SUBMITTED);
  await complete();
  expect([arrived('submitQuiz'), arrived('updateAnalytics')]).toEqual([0, 0]);
  // The server has an older save of the attempt.
  const responseQuestionList = [{ questionNumber: 1, participantAnswers: [1] }];
  const metaData = JSON.stringify({ responseQuestionList });
  server.answer('getQuizForParticipant', quizRecord({}, { participantStatus: ANSWERING, metaData }));
  const handedIn = await open();
  expect(handedIn.quizViewMode).toBe(SUBMITTED);
  expect(handedIn.quizQuestionAnswers[0].getParticipantAnswers()).toEqual([2]);
  await expect(QuizParticipantApi.resetQuizProgressAndRestart(address)).rejects.toBeDefined();
  expect(arrived('reset')).toBe(0);

  takeBack();
  server.sent = [];
  const record = quizRecord({}, { participantStatus: SUBMITTED });
  server.answer('getQuizForParticipant', record);
  expect(await QuizParticipantApi.resetQuizProgressAndRestart(address)).toBe(true);
  const order = ['startParticipantQuiz', 'submitQuiz', 'updateAnalytics', 'reset'];
  expect(server.lines().flatMap((line) => order.filter((part) => line.includes(part)))).toEqual(order);
});

it.each([
  ['is still there', SUBMITTED, true, 1],
  ['was cleared by a try whose reply got lost', NOT_STARTED, true, 0],
  ['has made way for the next one on another device', ANSWERING, false, 0],
])('makes room for a new attempt when the last one %s', async (_, participantStatus, isNew, resets) => {
  server.answer('getQuizForParticipant', quizRecord({}, { participantStatus }));
  expect(await QuizParticipantApi.resetQuizProgressAndRestart(address)).toBe(isNew);
  expect(arrived('reset')).toBe(resets);
});

it('makes room again after a long time offline, when another device has used the last reset', async () => {
  server.answer('getQuizForParticipant', quizRecord({}, { participantStatus: SUBMITTED }));
  await QuizParticipantApi.resetQuizProgressAndRestart(address);
  session.setOnlineStatus(false);
  const now = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 3_600_000);
  session.setOnlineStatus(true);
  await QuizParticipantApi.resetQuizProgressAndRestart(address);
  now.mockRestore();
  expect(arrived('reset')).toBe(2);
});

it('shows no result of an earlier attempt offline', async () => {
  await OfflineHelper.persistDataForQuizUser('mila', address.quizId, SUBMITTED, []);
  await loadQuiz();
  session.setOnlineStatus(false);
  expect((await open()).quizViewMode).toBe(NOT_STARTED);
});
