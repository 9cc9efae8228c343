import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { files } from '../../platform/files';
import { ActivityTypes } from '../activityTypes';
import { AppEvents } from '../events/AppEvents';
import { base64ToText } from '../lib/base64';
import { session } from '../session/session';
import { StorageHelper } from '../storage/StorageHelper';
import { OfflineHelper } from './OfflineHelper';
import { OfflineStoreError } from './offlineStore';

const API = 'https://api.test/';
const userOf = (userName: string, dbPointer = 'acme', isAllowed = true): any => ({
  userName,
  dbPointer,
  userId: 7,
  allowOffline: () => isAllowed,
});
const asha = userOf('asha');

const server = fakeServer();
const sent = () => server.sent.map(({ path }) => path);

const rows = async (table: string) =>
  (await OfflineHelper.openDb()).all<any>(`SELECT * FROM ${table} ORDER BY rowid`);

beforeEach(async () => {
  session.setAppUser(asha);
  session.storeUserToken('token');
  const database = await OfflineHelper.openDb();
  for (const table of [
    'ModuleDetails',
    'quizSavedData',
    'quizSubmittedData',
    'PresistSyncData',
    'AnalyticsSyncData',
    'StartedAttempts',
  ]) {
    await database.exec(`DELETE FROM ${table}`);
  }
  server.answer('', {});
});

it('stores one copy of each downloaded module for each user, with its list of files', async () => {
  await OfflineHelper.persistModuleData('asha', { moduleId: 5, name: 'Old' }, [{ urls: ['a'] }]);
  await OfflineHelper.persistModuleData('asha', { moduleData: { moduleId: 5, name: 'New' } });
  expect(await OfflineHelper.retrieveModuleDataForUser('asha')).toEqual([
    { moduleId: 5, moduleData: '{"moduleId":5,"name":"New"}', fileUrls: '[{"urls":["a"]}]' },
  ]);
  for (const unusable of ['no JSON', '{"name":"x"}', { name: 'x' }, null]) {
    expect(await OfflineHelper.persistModuleData('asha', unusable)).toBe(false);
  }
});

it('finds the newest reply of a path, though it has moved on the server since, or back', async () => {
  const [before, since] = ['', 'modular/'].map(
    (folder) => `${API}${folder}api/module/5?isHostedModule=false`,
  );
  const now = vi.spyOn(Date, 'now');
  // The phone's clock is put back each time.
  for (const [time, stored, asked] of [
    [3, before, since],
    [2, since, before],
    [1, before, since],
  ] as const) {
    now.mockReturnValue(time);
    await OfflineHelper.persistDataForUser('asha', stored, `reply ${time}`);
    expect(await OfflineHelper.retrievePersistedDataForUser('asha', asked)).toBe(`reply ${time}`);
  }
});

it('removes a module of the signed-in user only, though others have the same names and ids', async () => {
  const module = '{"moduleId":5}';
  await OfflineHelper.persistModuleData('asha', module);
  await OfflineHelper.persistModuleData('ben', module);
  session.setAppUser(userOf('asha', 'globex'));
  await OfflineHelper.persistModuleData('asha', module);
  await OfflineHelper.removeModule('5');
  expect((await rows('ModuleDetails')).map((row) => [row.userName, row.dbPointer])).toEqual([
    ['asha', 'acme'],
    ['ben', 'acme'],
  ]);
});

it('returns false when a request could not be queued', async () => {
  const request = { serviceUrl: API, userName: 'asha', callType: 'POST', dataToSave: '{}' } as const;
  expect(await OfflineHelper.persistSyncData(request)).toBe(true);
  vi.spyOn(await OfflineHelper.openDb(), 'run').mockRejectedValueOnce(new Error('disk full'));
  expect(await OfflineHelper.persistSyncData(request)).toBe(false);

  session.setAppUser(userOf('asha', 'acme', false));
  expect(await OfflineHelper.persistSyncData(request)).toBe(false);
  expect(await OfflineHelper.retrieveDataForQuizUser('asha', 1)).toBeUndefined();
  await expect(OfflineHelper.retrieveModuleDataForUser('asha')).rejects.toBe(OfflineStoreError.DISABLED);
});

const queue = async (...paths: string[]) => {
  for (const path of paths) {
    const request = { serviceUrl: API + path, userName: 'asha', callType: 'POST', dataToSave: path } as const;
    await OfflineHelper.persistSyncData(request);
  }
};

it.each([
  ['a fault of the server', () => new Response('', { status: 500 }), ['1', '2'], ['2', '3']],
  ['an ended session', () => new Response('', { status: 401 }), ['1', '2'], ['2', '3']],
  ['a lost connection', () => Promise.reject(new Error('offline')), ['1', '2'], ['2', '3']],
  ['a refusal', () => new Response('', { status: 409 }), ['1', '2', '3'], ['2']],
])('sends the queue in order, and handles %s', async (_, answer, requests, left) => {
  await queue('1', '2', '3');
  server.answer('', ({ url }) => (url === `${API}2` ? answer() : new Response('{}')));
  await OfflineHelper.syncAnalytics(asha);
  expect(sent()).toEqual(requests);
  expect((await rows('PresistSyncData')).map((row) => row.dataToSave)).toEqual(left);
});

it('sends the queue in the order in which it was filled, though the clock was put back meanwhile', async () => {
  const now = vi.spyOn(Date, 'now');
  for (const [path, time] of Object.entries({ start: 2000, answers: 1000 })) {
    now.mockReturnValue(time);
    await queue(path);
  }
  await OfflineHelper.syncAnalytics(asha);
  expect(sent()).toEqual(['start', 'answers']);
});

it('sends nothing twice when asked twice, and nothing after another user has signed in', async () => {
  await queue('1', '2');
  await Promise.all([OfflineHelper.syncAnalytics(asha), OfflineHelper.syncAnalytics(asha)]);
  expect(sent()).toEqual(['1', '2']);

  await queue('3', '4');
  server.answer('', () => {
    session.setAppUser(userOf('ben'));
    return new Response('{}');
  });
  await OfflineHelper.syncAnalytics(asha);
  expect(sent()).toEqual(['1', '2', '3']);
});

it('leaves what was done at another server, also when somebody of the same names signs in there', async () => {
  await queue('1');
  session.setApiUrl({ apiUrl: 'https://other.test/' });
  session.storeUserToken('of the other');
  await useDocumentAndQuiz(`${API}api/activity/updateAnalytics`);
  await OfflineHelper.persistSyncData({
    serviceUrl: 'https://other.test/2',
    userName: 'asha',
    callType: 'POST',
  });
  await OfflineHelper.syncAnalytics(asha);
  expect(server.sent.map(({ url }) => url)).toEqual(['https://other.test/2']);
  expect(await OfflineHelper.hasQueuedWork()).toBe(false);

  session.setApiUrl({ apiUrl: API });
  session.storeUserToken('token');
  server.answer('', ({ url }) => {
    session.setApiUrl({ apiUrl: 'https://other.test/' });
    session.storeUserToken('of the other');
    return new Response(url.includes('Document') ? '{"analyticsId":88}' : '{}');
  });
  await OfflineHelper.syncAnalytics(asha);
  expect(sent()).toEqual(['2', '1']);
  expect(await rows('AnalyticsSyncData')).toHaveLength(3);
});

it.each([
  ['drops', 400, 0],
  ['keeps', 500, 1],
])('%s an answer within a video when the server replies with %i', async (_, code, left) => {
  await queue('{"interactiveVideoId":7}');
  server.refuse('', code);
  for (let time = 1; time <= 4; time++) await OfflineHelper.syncAnalytics(asha);
  expect(await rows('PresistSyncData')).toHaveLength(left);
});

const page = new Response('<html>Request Rejected</html>', { headers: { 'Content-Type': 'text/html' } });

it.each([
  ['goes on after a request that always fails with 500', () => new Response('', { status: 500 }), [42]],
  ['goes on after a request that always fails with 503', () => new Response('', { status: 503 }), [42]],
  ['goes on after a request that a filter always answers with its page', () => page.clone(), [42]],
  ['waits as long as the connection is lost', () => Promise.reject(new TypeError('Failed to fetch')), []],
])(
  'when the queue is sent three times, it %s, and holds back the others of its quiz',
  async (_, answer, passed) => {
    await queue('{"quizId":41}', '{"quizId":42}', '{"quizId":41,"isLastAttempt":true}');
    server.answer('', ({ body }) => (body?.quizId === 41 ? answer() : new Response('{}')));
    const quizzes = () => server.sent.flatMap(({ body }) => body?.quizId ?? []);
    for (let time = 1; time <= 3; time++) await OfflineHelper.syncAnalytics(asha);
    expect(quizzes()).toEqual([41, 41, 41, ...passed]);
    expect(await rows('PresistSyncData')).toHaveLength(3 - passed.length);
    server.answer('', {});
    await OfflineHelper.syncAnalytics(asha);
    expect(await rows('PresistSyncData')).toEqual([]);
  },
);

it('ends when the user logs out meanwhile, so that the next user’s queue can be sent', async () => {
  await queue('1', '2');
  const answer = server.hold('1');
  const first = OfflineHelper.syncAnalytics(asha);
  await vi.waitFor(() => expect(sent()).toEqual(['1']));
  session.forgetUserToken();
  const ben = userOf('ben');
  session.setAppUser(ben);
  session.storeUserToken('of ben');
  await OfflineHelper.persistSyncData({ serviceUrl: `${API}3`, userName: 'ben', callType: 'POST' });
  const next = OfflineHelper.syncAnalytics(ben);
  await answer({});
  await Promise.all([first, next]);
  expect(sent()).toEqual(['1', '3']);
  expect((await rows('PresistSyncData')).map((row) => row.dataToSave)).toEqual(['2']);
});

it('reports a finished quiz with a fresh analytics id, after its answers', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const { KEY, IV } = session.EncryptionConstants;
  const usage = (meta: string) => JSON.stringify({ analyticsId: 1, metaData: '[9]', analyticsMeta: meta });
  const record = { activityType: ActivityTypes.QUIZ, serviceUrl: '', userName: 'asha', analyticsId: 1 };
  await OfflineHelper.persistAnalyticsData({ ...record, activityId: 30, dataToSave: usage('changed') });
  await OfflineHelper.persistAnalyticsData({
    ...record,
    activityId: 31,
    dataToSave: usage(StorageHelper.getEncryptedValue(KEY, IV, 'true+1700000000000')),
  });
  await OfflineHelper.persistDataForQuizUser('asha', 31, 2, []);
  await queue('submit');
  server.answer('', ({ url }) => new Response(url.includes('getQuiz') ? '{"analyticsId":88}' : ''));
  const fire = vi.spyOn(AppEvents, 'fire');

  await OfflineHelper.syncAnalytics(asha);
  expect(sent()).toEqual([
    'submit',
    'api/quiz/getQuizForParticipant?quizId=31&isLearner=true',
    'api/activity/updateAnalytics',
  ]);
  const update = server.sent[2];
  expect(update.body).toMatchObject({ analyticsId: 88, metaData: '[9]' });
  expect(base64ToText(update.headers.authToken)).toBe('true');
  expect(await rows('quizSubmittedData')).toEqual([]);
  expect((await rows('AnalyticsSyncData')).map((row) => row.activityId)).toEqual([30]);

  expect(fire).not.toHaveBeenCalled();
  vi.advanceTimersByTime(2000);
  expect(fire.mock.calls.map(([name]) => name)).toContain('refreshTodo');
  vi.useRealTimers();
});

it.each([
  ['once when all usage is sent', ['false', 'false', 'false'], 3, [3]],
  ['once when the connection is lost again', ['false', 'false', 'false'], 2, [2]],
  ['at once after usage that completes an activity', ['false', 'true', 'false'], 3, [2, 3]],
])('reloads the lists %s', async (_, flags, taken, reloadedAfter) => {
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const { KEY, IV } = session.EncryptionConstants;
  for (const flag of flags) {
    const analyticsMeta = StorageHelper.getEncryptedValue(KEY, IV, `${flag}+1`);
    const dataToSave = JSON.stringify({ analyticsMeta });
    await OfflineHelper.persistAnalyticsData({
      serviceUrl: '',
      userName: 'asha',
      activityId: 40,
      dataToSave,
    });
  }
  let arrived = 0;
  const reloads: number[] = [];
  vi.spyOn(AppEvents, 'fire').mockImplementation(
    (...[name]) => void (name === 'refreshTodo' && reloads.push(arrived)),
  );
  server.answer('', { analyticsId: 88 });
  server.answer('update', () => {
    vi.advanceTimersByTime(2000);
    if (arrived === taken) return Promise.reject(new TypeError('Failed to fetch'));
    arrived += 1;
    return {};
  });
  await OfflineHelper.syncAnalytics(asha);
  vi.advanceTimersByTime(2000);
  expect(reloads).toEqual(reloadedAfter);
  vi.useRealTimers();
});

const useDocumentAndQuiz = async (serviceUrl = '') => {
  const { KEY, IV } = session.EncryptionConstants;
  const analyticsMeta = StorageHelper.getEncryptedValue(KEY, IV, 'true+1700000000000');
  const record = { serviceUrl, userName: 'asha', dataToSave: JSON.stringify({ analyticsMeta }) };
  for (const [activityId, activityType] of [
    [40, ActivityTypes.DIGITAL_WHITEBOARD],
    [41, ActivityTypes.QUIZ],
    [42, ActivityTypes.QUIZ],
  ]) {
    await OfflineHelper.persistAnalyticsData({ ...record, activityId, activityType });
  }
};

it.each([500, 403])('sends usage on past a request answered with %i, save for its quiz', async (status) => {
  await queue('{"quizId":41}');
  await useDocumentAndQuiz();
  server.answer('', ({ url }) =>
    url.includes('quizId":41') ? new Response('', { status }) : new Response('{"analyticsId":88}'),
  );
  await OfflineHelper.syncAnalytics(asha);
  expect((await rows('AnalyticsSyncData')).map((row) => row.activityId)).toEqual([41]);
});

const status = (code: number) => () => new Response('', { status: code });
const lost = () => Promise.reject(new TypeError('Failed to fetch'));
const [START, ANSWERS, COMPLETED] = ['startParticipantQuiz', 'submitQuiz', 'updateAnalytics'];
const all = [START, ANSWERS, COMPLETED];
const state = (participantStatus?: number) => ({ analyticsId: 88, participantStatus, questionAnswers: [] });
const [underWay, handedIn] = [state(2), state(3)];
const nextUnderWay = { ...underWay, attemptCount: 1 };
const metaData = '{"attemptCount":0,"responseQuestionList":[]}';
const OURS = 'isHostedModule=false&moduleId=4';

const queueQuiz = (part: string, owner = OURS, folder = API) =>
  OfflineHelper.persistSyncData({
    userName: 'asha',
    serviceUrl: `${folder}api/quiz/${part}/41?${owner}`,
    callType: part === START ? 'GET' : 'POST',
    dataToSave: part === START ? '' : JSON.stringify({ quizId: 41, metaData }),
  });

it.each([
  ['all is taken', '', {}, underWay, [], 0],
  ['the quiz was begun elsewhere', START, status(409), underWay, [], 0],
  ['the start gets a no', START, { status: false }, underWay, [], 0],
  ['a gateway refuses the start', START, status(403), {}, all, 0],
  ['the start gets no clear yes', START, '', underWay, all, 0],
  ['the start is lost', START, lost, underWay, all, 0],
  ['the start meets a 502', START, status(502), underWay, all, 0],
  ['the answers were handed in elsewhere', ANSWERS, status(400), handedIn, [], 0],
  ['the answers come too late', ANSWERS, status(400), underWay, [], 1],
  ['the answers get a no', ANSWERS, false, state(), [], 1],
  ['the answers get no clear yes', ANSWERS, '', underWay, [ANSWERS, COMPLETED], 0],
  ['the next attempt has begun elsewhere', '', {}, nextUnderWay, [], 1],
  ['the answers are lost', ANSWERS, lost, underWay, [ANSWERS, COMPLETED], 0],
  ['the answers meet a 502', ANSWERS, status(502), underWay, [ANSWERS, COMPLETED], 0],
  ['the completion is refused', COMPLETED, status(403), handedIn, [COMPLETED], 0],
  ['the completion gets a no', COMPLETED, { status: false }, handedIn, [COMPLETED], 0],
  ['the completion is not all there is to do', COMPLETED, 'false', handedIn, [], 0],
  ['the completion meets a 502', COMPLETED, status(502), handedIn, [COMPLETED], 0],
])('a quiz taken offline, when %s', async (_, part, answer, quiz, left, notices) => {
  await queueQuiz(START);
  await queueQuiz(ANSWERS);
  await OfflineHelper.persistDataForQuizUser('asha', 41, 3, []);
  const { KEY, IV } = session.EncryptionConstants;
  await OfflineHelper.persistAnalyticsData({
    userName: 'asha',
    serviceUrl: `${API}${COMPLETED}`,
    activityType: ActivityTypes.QUIZ,
    activityId: 41,
    dataToSave: JSON.stringify({ analyticsMeta: StorageHelper.getEncryptedValue(KEY, IV, 'true+1') }),
  });
  server.answer('getQuiz', quiz);
  if (part) server.answer(part, answer);

  await OfflineHelper.syncAnalytics(asha);
  const kept = [...(await rows('PresistSyncData')), ...(await rows('AnalyticsSyncData'))];
  expect(kept.map(({ serviceUrl }) => all.find((one) => serviceUrl.includes(one)))).toEqual(left);
  expect(await OfflineHelper.hasQueuedWork()).toBe(left.length > 0);
  expect(server.showAlert).toHaveBeenCalledTimes(notices);
  // The completion report must not reach the server without the answers.
  const isHeard = sent().some((path) => path.includes(COMPLETED));
  expect(isHeard).toBe(part === COMPLETED || left.length + notices === 0);
  expect(await rows('quizSubmittedData')).toHaveLength(left.length > 0 ? 1 : 0);
  // If the answers can still be handed in, the learner finds them in the quiz again.
  const attempt = await OfflineHelper.retrieveDataForTimedQuizUser('asha', 41, 'acme');
  expect(attempt).toBe(notices > 0 && quiz !== nextUnderWay ? metaData : null);
});

it.each([
  ['answers that it never got', ANSWERS, underWay, true],
  ['answers that it has', ANSWERS, handedIn, false],
  ['a start that it never got', START, state(1), true],
  ['a start that it has', START, underWay, false],
  ['the start of another attempt than it has', START, handedIn, true],
])('after many errors of the server, deletes only what it has already: %s', async (_, part, quiz, isKept) => {
  await queueQuiz(part);
  server.answer('getQuiz', quiz);
  server.answer(part, status(500));
  for (let times = 1; times <= 2; times++) await OfflineHelper.syncAnalytics(asha);
  expect(await OfflineHelper.isQuizQueued(41)).toBe(true);
  for (let times = 3; times <= 12; times++) await OfflineHelper.syncAnalytics(asha);
  expect(await OfflineHelper.isQuizQueued(41)).toBe(isKept);
  expect(server.showAlert).not.toHaveBeenCalled();
});

it('sends no start without the state of its quiz, as its reply may get lost, but everything else', async () => {
  await queueQuiz(START);
  await queueQuiz(ANSWERS);
  await queue('other');
  const repair = server.refuse('getQuiz', 500);
  await OfflineHelper.syncAnalytics(asha);
  expect(sent().filter((path) => !path.includes('getQuiz'))).toEqual(['other']);
  repair();
  server.answer('getQuiz', underWay);
  await OfflineHelper.syncAnalytics(asha);
  expect(await rows('PresistSyncData')).toEqual([]);
});

it('gives a refused start two more tries, or its answers would be lost with it', async () => {
  await queueQuiz(START);
  await queueQuiz(ANSWERS);
  server.refuse('api/quiz/', 400);
  server.answer('getQuiz', state(1));
  for (const left of [2, 2, 0]) {
    expect(server.showAlert).not.toHaveBeenCalled();
    await OfflineHelper.syncAnalytics(asha);
    expect(await rows('PresistSyncData')).toHaveLength(left);
  }
  expect(server.showAlert).toHaveBeenCalledOnce();
});

it('asks for the state of the right quiz when a partner’s quiz has the same id', async () => {
  const ofPartner = 'isHostedModule=true&moduleId=9';
  const stateAt = (owner: string) => `${API}api/quiz/getQuizForParticipant?quizId=41&isLearner=true&${owner}`;
  for (const owner of [ofPartner, OURS]) await OfflineHelper.persistDataForUser('asha', stateAt(owner), '{}');
  await queueQuiz(ANSWERS, ofPartner, `${API}modular/`);
  server.answer(ANSWERS, status(400));
  server.answer(stateAt(ofPartner), underWay);
  await OfflineHelper.syncAnalytics(asha);
  expect(server.showAlert).toHaveBeenCalledTimes(1);
  const kept = (owner: string) => OfflineHelper.retrievePersistedDataForUser('asha', stateAt(owner));
  expect(await Promise.all([kept(ofPartner), kept(OURS)])).toEqual([JSON.stringify(underWay), '{}']);
});

it.each([
  ['names a partner’s course', '?isHostedModule=true&moduleId=5', '&isHostedModule=true&moduleId=5'],
  ['leaves out an own course, which may have no id', '?isHostedModule=false&moduleId=5', ''],
])('%s when it sends usage', async (_, query, more) => {
  await useDocumentAndQuiz(`${API}api/activity/updateAnalytics${query}`);
  server.answer('', { analyticsId: 88 });
  await OfflineHelper.syncAnalytics(asha);
  const update = `api/activity/updateAnalytics${more.replace('&', '?')}`;
  expect(server.sent.map(({ path }) => path).slice(0, 4)).toEqual([
    `api/activity/getDocumentActivityDetails/40/false/true${more.replace('&', '?')}`,
    update,
    `api/quiz/getQuizForParticipant?quizId=41&isLearner=true${more}`,
    update,
  ]);
});

it.each([
  ['refused', 1, () => new Response('', { status: 403 })],
  ['answered with a fault', 1, () => new Response('', { status: 500 })],
  ['always answered with a mere text', 3, () => new Response('Gone')],
])('sends the other usage records when one is %s', async (_, rounds, answer) => {
  await useDocumentAndQuiz();
  server.answer('', ({ url }) => (url.includes('/40/') ? answer() : new Response('{"analyticsId":88}')));
  for (let round = 1; round <= rounds; round++) await OfflineHelper.syncAnalytics(asha);
  expect((await rows('AnalyticsSyncData')).map((row) => row.activityId)).toEqual([40]);
});

it.each([
  ['rests after some refusals, unless its activity opens', () => new Response('', { status: 403 }), 0],
  ['rests in the same way while its activity is gone', () => new Response('null'), 0],
  ['is sent again after each fault', () => new Response('', { status: 500 }), 1],
])('usage %s', async (_, answer, whileResting) => {
  const start = Date.now();
  // The phone's clock is put back after this.
  const now = vi.spyOn(Date, 'now').mockReturnValue(start + 30 * 60_000);
  await useDocumentAndQuiz();
  server.answer('', ({ url }) => (url.includes('/40/') ? answer() : new Response('{"analyticsId":88}')));
  for (const [minutes, requests, openedId] of [
    [0, 1],
    [1, 1],
    [2, 1],
    [61, whileResting],
    [61, whileResting, 42],
    [61, 1, 40],
    [120, whileResting],
    [122, 1],
  ]) {
    now.mockReturnValue(start + minutes * 60_000);
    const before = server.sent.length;
    await OfflineHelper.syncAnalytics(asha, openedId);
    expect(server.sent.slice(before).filter(({ url }) => url.includes('/40/'))).toHaveLength(requests);
  }
  expect((await rows('AnalyticsSyncData')).map((row) => row.activityId)).toEqual([40]);
});

/** Queues usage of the document again, and returns the function that reads what of it was sent. */
async function useDocumentAgain(analyticsId?: number) {
  const [older] = await rows('AnalyticsSyncData');
  await OfflineHelper.persistAnalyticsData({
    ...older,
    analyticsId,
    dataToSave: JSON.stringify({ ...JSON.parse(older.dataToSave), metaData: 'newer' }),
  });
  return () =>
    server.sent.flatMap(({ method, body }) => (method === 'POST' ? [[body.analyticsId, body.metaData]] : []));
}

it.each([500, 504])('holds newer usage back three times behind what always fails with %i', async (code) => {
  await useDocumentAndQuiz();
  const sentUsage = await useDocumentAgain();
  server.answer('', { analyticsId: 88 });
  server.answer('update', ({ body }) => new Response('', { status: body.metaData ? 200 : code }));
  for (const isSent of [false, false, true]) {
    await OfflineHelper.syncAnalytics(asha, 40);
    expect(sentUsage().some(([, metaData]) => metaData)).toBe(isSent);
  }
});

it('holds other activities back three times behind one that a gateway never answers', async () => {
  await useDocumentAndQuiz();
  await useDocumentAgain();
  server.answer('', { analyticsId: 88 });
  server.refuse('/40/', 502);
  const left = [];
  for (let times = 1; times <= 3; times++) {
    await OfflineHelper.syncAnalytics(asha, 40);
    left.push((await rows('AnalyticsSyncData')).map((row) => row.activityId));
  }
  expect(left).toEqual([
    [40, 41, 42, 40],
    [40, 41, 42, 40],
    [40, 40],
  ]);
});

it.each([
  ['if the server refuses a newer one three times', 403, [0, 0, 0, 0, 1]],
  ['if each request for a newer one fails', 500, [0, 0, 0, 0, 1]],
  ['never while the service is down', 503, [0, 0, 0, 0, 0]],
])('sends usage under the id of its visit %s', async (_, code, sentAfter) => {
  await useDocumentAndQuiz();
  const sentUsage = await useDocumentAgain(7);
  server.refuse('get', code);
  const counts = [];
  for (let times = 1; times <= 5; times++) {
    await OfflineHelper.syncAnalytics(asha, 40);
    counts.push(sentUsage().length);
  }
  expect(counts).toEqual(sentAfter);
  // Usage without an id of its own would replace that of an earlier visit, so it stays.
  expect(sentUsage()).toEqual(sentAfter.includes(1) ? [[7, 'newer']] : []);
  const left = (await rows('AnalyticsSyncData')).map((row) => row.activityId);
  expect(left.slice(0, 3)).toEqual([40, 41, 42]);
});

it('sends usage that rests before newer usage of its activity, which it would replace later', async () => {
  await useDocumentAndQuiz();
  const takeBack = server.refuse('', 403);
  for (let times = 1; times <= 3; times++) await OfflineHelper.syncAnalytics(asha);
  takeBack();
  server.answer('', { analyticsId: 88 });
  const sentUsage = await useDocumentAgain();
  server.sent.length = 0;
  await OfflineHelper.syncAnalytics(asha);
  expect(sentUsage().map(([, metaData]) => metaData)).toEqual([undefined, 'newer']);
  expect((await rows('AnalyticsSyncData')).map((row) => row.activityId)).toEqual([41, 42]);
});

it('downloads files into the user’s own folder', async () => {
  server.answer('', () => new Response('picture'));
  expect(await OfflineHelper.downloadFiles([{ urls: ['https://cdn.test/p9/my%20page.png?sig=1'] }])).toBe(
    true,
  );
  expect(await files.readText(`${files.documentsDirectory}/.7-acme/p9/my_page.png`)).toBe('picture');
});

it('keeps no page of a proxy in place of a film', async () => {
  const download = () => OfflineHelper.downloadFiles([{ urls: ['https://cdn.test/p7/film.mp4'] }]);
  const takeBack = server.answer('', '\n<!DOCTYPE html><title>Please sign on</title>');
  expect(await download()).toBe(false);
  takeBack();
  server.answer('', 'film');
  expect(await download()).toBe(true);
  expect(await files.readText(`${files.documentsDirectory}/.7-acme/p7/film.mp4`)).toBe('film');
});

it('downloads no file again that an earlier try has brought, unless it is stale', async () => {
  const fetchAll = async (content: string, isStale: boolean) => {
    server.answer('', () => new Response(content));
    await OfflineHelper.downloadFiles([{ urls: ['https://cdn.test/p9/film.mp4'] }], isStale);
    return files.readText(`${files.documentsDirectory}/.7-acme/p9/film.mp4`);
  };
  expect(await fetchAll('first', false)).toBe('first');
  expect(await fetchAll('second', false)).toBe('first');
  expect(await fetchAll('third', true)).toBe('third');
});

it.each([
  ['deletes what has arrived when the device is full', 'ENOSPC (No space left on device)', false],
  ['keeps what has arrived after any other failure', 'unexpected end of stream', true],
])('%s, and always what another module needs', async (_, message, isKept) => {
  const [film, shared, last] = ['film', 'shared', 'last'].map((name) => `https://cdn.test/p8/${name}.mp4`);
  await OfflineHelper.persistModuleData('asha', { moduleId: 6 }, [{ urls: [shared] }]);
  server.answer('', () => new Response('film'));
  server.answer(last, () => Promise.reject(new Error(message)));
  const handleFailure = vi.fn();
  expect(await OfflineHelper.downloadFiles([{ urls: [film, shared, last] }], false, handleFailure)).toBe(
    false,
  );
  expect(String(handleFailure.mock.calls)).toContain(message);
  const names = await files.list(`${files.documentsDirectory}/.7-acme/p8`);
  expect(names).toEqual(isKept ? ['film.mp4', 'shared.mp4'] : ['shared.mp4']);
});

it.each([
  ['https://cdn.test/../page.png', 200],
  ['https://cdn.test/%2e%2e/page.png', 200],
  ['https://cdn.test/a%2F..%2F../page.png', 200],
  ['https://cdn.test/p9/missing.png', 404],
])('does not count %s (status %i) as downloaded', async (url, status) => {
  server.answer('', () => new Response('<html>', { status }));
  expect(await OfflineHelper.downloadFiles([{ urls: [url] }])).toBe(false);
});
