// @vitest-environment node
import { afterAll, beforeAll, expect, it } from 'vitest';
import { encrypt } from './cipher.ts';
import { PASSWORD } from './data/accounts.ts';
import { type RunningServer, startServer } from './server.ts';

const MODULE = 1701;
const QUIZ = 170102;
const ANALYTICS = '/svc/analytics/api/analytics';

let server: RunningServer;
beforeAll(async () => {
  server = await startServer({ port: 0 });
});
afterAll(() => server.close());

async function signIn(UserName: string) {
  const call = async (path: string, body?: unknown, headers: Record<string, string> = {}) => {
    const reply = await fetch(server.origin + path, {
      method: body === undefined ? 'GET' : 'POST',
      headers,
      body: JSON.stringify(body),
    });
    return reply.json();
  };
  const credentials = { UserName, Password: PASSWORD, authManager: 1, clientIdentifier: '' };
  const answer = await call('/main/api/account/securesignin', credentials);
  const { accessToken, authenticatedUser } = answer;
  return {
    userId: authenticatedUser.userId,
    ask: (path: string, body?: unknown, headers = {}) =>
      call(path, body, { 'Access-Token': accessToken, ...headers }),
  };
}

it('tells the learner, the manager and the leaderboard the same about a quiz', async () => {
  const [nadia, jonas] = [await signIn('nadia'), await signIn('jonas')];
  const submit = async (option: number) => {
    await nadia.ask(`/main/api/quiz/startParticipantQuiz/${QUIZ}`);
    const questionAnswers = [{ questionNo: 1, participantAnswerData: JSON.stringify({ answers: [option] }) }];
    const given = { quizId: QUIZ, questionAnswers, metaData: '' };
    await nadia.ask('/main/api/quiz/submitQuizResponsesForParticipant', given);
  };
  const story = async () => {
    const [own] = await nadia.ask(`/main/api/analytics/getModuleAnalyticsForLearnerLanding/${nadia.userId}`);
    const [seen] = await jonas.ask(
      `${ANALYTICS}/getLearnerModuleAnalytics?moduleId=${MODULE}&managerId=${jonas.userId}&searchText=nadia&offset=0&fetchCount=5`,
    );
    const { currentUserData } = await nadia.ask(`${ANALYTICS}/getLeaderboardDetails?fromYear=0`);
    return [own.assessmentDetails[0].userScorePercentage, seen.averageScore, currentUserData.userScore];
  };
  const wanted = { userIds: [nadia.userId], moduleId: MODULE, isJourneyMode: true };
  await nadia.ask('/main/api/module/pushModulesToLearner', wanted);
  expect(await story()).toEqual([null, null, 0]);
  await submit(1);
  expect(await story()).toEqual([0, 0, 0]);
  await nadia.ask(`/main/api/quiz/${QUIZ}/reset`);
  await submit(2);
  expect(await story()).toEqual([100, 100, 25]);
});

it('gives the home the rank of the period with which the leaderboard opens', async () => {
  const mila = await signIn('mila');
  const today = new Date();
  const first = today.getMonth() - (today.getMonth() % 3) + 1;
  const [from, to] = [
    `fromYear=${today.getFullYear()}&fromMonth=${first}`,
    `toYear=${today.getFullYear()}&toMonth=${first + 2}`,
  ];
  const { currentUserData } = await mila.ask(`${ANALYTICS}/getLeaderboardDetails?${from}&${to}`);
  const rank = await mila.ask('/svc/analytics-widgets/api/analytics/getUserRankForLearner');
  expect(rank).toBe(currentUserData.userRank);
});

it('lists first what was opened last', async () => {
  const mila = await signIn('mila');
  const recent = async () => {
    const { pendingModules } = await mila.ask('/main/api/module/getPagedToDoList?sortBy=recentlyAccessed');
    return pendingModules[0].moduleId;
  };
  for (const moduleId of [1701, 1201]) {
    const details = `/main/api/activity/getDocumentActivityDetails/${moduleId}01/0/0`;
    const { analyticsId } = await mila.ask(details);
    const usage = { analyticsId, analyticsMeta: encrypt('false+') };
    const authToken = Buffer.from('false').toString('base64');
    await mila.ask('/main/api/activity/updateAnalytics', usage, { authToken });
    expect(await recent()).toBe(moduleId);
  }
});

it('opens what a teacher launches for those in the class alone', async () => {
  const [classId, moduleId] = [1215, 1305];
  const [rosa, timo] = [await signIn('rosa'), await signIn('timo')];
  const { liveClassUrl } = await rosa.ask(`/main/api/module/getJoinUrlByModuleId?moduleId=${classId}`);
  const sessionInfoParamString = new URL(liveClassUrl).searchParams.get('q');
  await rosa.ask('/live/api/account/parseSession', { sessionInfoParamString });
  await rosa.ask(`/web/live-class/${classId}/launch`, { moduleId });
  const open = async ({ ask }: typeof rosa) =>
    (await ask(`/main/api/activity/getModuleWithActivitiesForLearner/${moduleId}/0`)).errorCode;
  expect([await open(rosa), await open(timo)]).toEqual([undefined, 1]);
});
