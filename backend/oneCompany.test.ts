// @vitest-environment node
import { afterAll, beforeAll, expect, it } from 'vitest';
import { encrypt } from './cipher.ts';
import { PASSWORD } from './data/accounts.ts';
import { type RunningServer, startServer } from './server.ts';

const MODULE = 1701;
const QUIZ = 170102;
const ASSIGNMENT = 91001;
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

type Person = Awaited<ReturnType<typeof signIn>>;

async function read({ ask }: Person, activityId: number, isCompleted = false) {
  const { analyticsId } = await ask(`/main/api/activity/getActivityById/${activityId}/0`);
  const usage = { analyticsId, analyticsMeta: encrypt(`${isCompleted}+`) };
  const authToken = Buffer.from(String(isCompleted)).toString('base64');
  await ask('/main/api/activity/updateAnalytics', usage, { authToken });
}

it('gives the learner, their manager and the leaderboard the same result of a quiz', async () => {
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

it('gives the home screen the rank of this quarter, with which the leaderboard opens', async () => {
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

it('gives everybody in the ranking a face of their own', async () => {
  const { ask } = await signIn('mila');
  const { allUsers } = await ask(`${ANALYTICS}/getLeaderboardDetails?fromYear=0&fetchCount=100`);
  expect(new Set(allUsers.map(({ userImage }: { userImage: string }) => userImage)).size).toBe(100);
});

it('lists the module first that was opened last', async () => {
  const mila = await signIn('mila');
  const recent = async () => {
    const { pendingModules } = await mila.ask('/main/api/module/getPagedToDoList?sortBy=recentlyAccessed');
    return pendingModules[0].moduleId;
  };
  for (const moduleId of [1701, 1201]) {
    await read(mila, moduleId * 100 + 1);
    expect(await recent()).toBe(moduleId);
  }
});

it('opens a module that a teacher launches only to learners in the class', async () => {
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

it('counts a module as begun once an activity in it was opened', async () => {
  const moduleId = 1401;
  const [jonas, kofi] = [await signIn('jonas'), await signIn('kofi')];
  const stateOf = async () => {
    const { pendingModules } = await kofi.ask('/main/api/module/getPagedToDoList?limit=500');
    const { enrolledOn, startedOn } = pendingModules.find((one: any) => one.moduleId === moduleId);
    return [Boolean(enrolledOn), Boolean(startedOn)];
  };
  await jonas.ask('/main/api/module/publishToReportees', { moduleId, selectedLearnerIds: [kofi.userId] });
  expect(await stateOf()).toEqual([true, false]);
  await read(kofi, 140101);
  expect(await stateOf()).toEqual([true, true]);
});

it('takes the price of a module from the wallet, returns it on leaving, and adds the reward for completing one', async () => {
  const mila = await signIn('mila');
  const coins = async () => (await mila.ask('/main/api/user/getLearnerWalletHighlights')).closingBalance;
  await mila.ask('/main/api/module/enrolltoSelfPacedModule/1401');
  expect(await coins()).toBe(210);
  await mila.ask('/main/api/module/unEnrollLearner', { moduleId: 1401, participantId: mila.userId });
  expect(await coins()).toBe(250);
  for (const activityId of [161201, 161203, 161251]) await read(mila, activityId, true);
  expect(await coins()).toBe(270);
});

it('gives skills scores that fit their levels, and counts those with a level as assessed', async () => {
  const { ask } = await signIn('ingrid');
  const skills = () => ask('/svc/lxp-skill/v1/skills/personalised');
  const levelIn = (score: number) => Math.ceil(score / 20);
  const [{ skillId, ...first }, ...others] = await skills();
  for (const { currentProficiencyLevel, currentSkillScore } of [first, ...others]) {
    expect(levelIn(currentSkillScore)).toBe(currentProficiencyLevel ?? 0);
  }
  const assessed = [first, ...others].filter(({ currentProficiencyLevel }) => currentProficiencyLevel);
  const { completedAssessmentsCount } = await ask('/svc/lxp-skill/v1/skill-assessments/completion-metrics');
  expect(completedAssessmentsCount).toBe(assessed.length);

  const { userId } = await signIn('ingrid');
  await ask(`/svc/skill-learning/api/skills/${skillId}/user/${userId}/assessments`, {});
  const [{ assessmentId }] = await skills();
  const done = `/svc/skill-learning/api/skills/${skillId}/user/${userId}/assessments/${assessmentId}/complete`;
  await ask(done, { assessmentResult: { score: 82 } });
  expect((await skills())[0]).toMatchObject({ currentProficiencyLevel: 5, currentSkillScore: 82 });
});

it('gives a skill that was just added no level and no progress', async () => {
  const kofi = await signIn('kofi');
  const added = [15, 16, 44, 48];
  const skills = added.map((skillId) => ({ skillId, competencyLevel: 0, competencyLevels: [] }));
  const choice = { skills, userContext: 2, isSelfEnrolled: true };
  await kofi.ask('/main/api/skill/mapSpecificSkillsToUser', choice);
  const progress = await kofi.ask('/svc/lxp-skill/v1/skill-progress/bulk', added);
  const blank = { currentProficiencyLevel: null, progressPercentage: 0 };
  expect(progress).toMatchObject(added.map((skillId) => ({ skillId, ...blank })));
});

it.each<[what: string, doer: string, path: string, body: object, heard: string, notice: RegExp]>([
  [
    'a module chosen for them',
    'jonas',
    '/main/api/module/publishToReportees',
    { moduleId: 1306, selectedLearnerIds: [101] },
    'mila',
    /Jonas Berg<.b> chose /,
  ],
  [
    'a request that was declined',
    'jonas',
    '/svc/approval-workflow/api/workflows/31/approval-action',
    { userId: 101, entityId: 62, action: 'REJECTED' },
    'mila',
    /First aid, advanced<.b> was declined/,
  ],
  [
    'answers that are graded, all of them',
    'jonas',
    '/web/assessment-evaluation/reload_app',
    { assessmentId: 910, userDetails: { userId: 101 }, values: { '101/9101': 8, '101/9102': 4 } },
    'mila',
    /Plan a blade inspection<.b> are graded/,
  ],
  [
    'skills to rate',
    'mila',
    '/svc/lxp-skill/v1/skill-assessments',
    [{ skillId: 11, competencyLevel: 2 }],
    'jonas',
    /Mila Andersen<.b> asks you to rate/,
  ],
])('tells people of %s', async (_, doer, path, body, heard, notice) => {
  const [acting, told] = [await signIn(doer), await signIn(heard)];
  const inbox = async () => (await told.ask('/svc/notification/currentuser/notifications')).notifications;
  const [before] = await inbox();
  await acting.ask(path, body);
  const [latest, second] = await inbox();
  expect(latest.notificationText).toMatch(notice);
  expect(second).toEqual(before);
});

it('tells everybody whom a post is for about it, once, and nobody else', async () => {
  const [mila, kofi, sofia] = [await signIn('mila'), await signIn('kofi'), await signIn('sofia')];
  const { buzzPostId } = await mila.ask('/main/api/buzz/generateBuzzPostEntry/0/2/1', {});
  const crew = { buzzPostShareType: 4, buzzPostContextId: 1 };
  const post = { ...crew, buzzPostId, buzzPostContent: 'Gusts of <15 m/s, then > 20.' };
  // A draft, the post, and the post with its text changed.
  for (const status of [1, 2, 2]) await mila.ask('/main/api/buzz/saveBuzzPost', { ...post, status });
  const noticesOf = async ({ ask }: Person) =>
    (await ask('/svc/notification/currentuser/notifications?takeCount=200')).notifications
      .filter(({ entityId }: { entityId: number }) => entityId === buzzPostId)
      .map(({ notificationText }: { notificationText: string }) => notificationText);
  expect(await noticesOf(kofi)).toEqual([`<b>Mila Andersen</b> posted: “${post.buzzPostContent}”`]);
  expect([await noticesOf(sofia), await noticesOf(mila)]).toEqual([[], []]);
});

it('shows learners the points for each answer as their manager gave them', async () => {
  const [jonas, mila] = [await signIn('jonas'), await signIn('mila')];
  const opened = { assessmentId: 910, userDetails: { userId: mila.userId } };
  await jonas.ask('/web/assessment-evaluation/reload_app', {
    ...opened,
    values: { '101/9101': 6, '101/9102': 3 },
  });
  const { assignmentQuestions } = await mila.ask(
    `/main/api/assignment/getStudentAssignment/${ASSIGNMENT}/false/${mila.userId}`,
  );
  const grades = assignmentQuestions.map(({ gradeReceived }: { gradeReceived: string }) =>
    JSON.parse(gradeReceived),
  );
  expect(grades).toMatchObject([
    { grade: 6, averageGrade: 6 },
    { grade: 3, averageGrade: 3 },
  ]);
  expect(grades[0].additionalEvaluations).toBeUndefined();
});

it('escapes the name of a team in its invitations', async () => {
  const [jonas, mila] = [await signIn('jonas'), await signIn('mila')];
  const teamId = await jonas.ask('/main/api/team/addTeam', { teamName: 'R&D <b>', teamDescription: 'New' });
  const invitation = { teamId, memberId: mila.userId, memberStatus: 1, memberRole: 1 };
  await jonas.ask('/main/api/team/addTeamMembers', [invitation]);
  const { notifications } = await mila.ask('/svc/notification/currentuser/notifications');
  expect(notifications[0].notificationText).toContain('<b>R&amp;D &lt;b&gt;</b>');
});

it('returns a learner’s own certificate with the names and the photo that were sent', async () => {
  const mila = await signIn('mila');
  const names = { courseAccreditationName: 'Crane operator', issuingAuthority: 'Harbour school' };
  const photo = Buffer.from('a photo');
  await mila.ask('/main/api/user/saveUserCertificate', {
    userId: mila.userId,
    ...names,
    issuedOn: new Date().toISOString(),
    certificateImageUrl: photo.toString('base64'),
  });
  const { userCertificates } = await mila.ask('/main/api/user/getCertificatesForUser');
  expect(userCertificates[0]).toMatchObject(names);
  const reply = await fetch(userCertificates[0].certificatePDFUrl);
  expect(Buffer.from(await reply.arrayBuffer())).toEqual(photo);
});

it('gives a list and what leads to it the same numbers', async () => {
  const { ask } = await signIn('mila');
  const { totalTeamCount } = await ask('/main/api/teams?teamMembershipStatus=1');
  expect(await ask('/svc/analytics-widgets/api/analytics/getTeamCountForLearner')).toBe(totalTeamCount);

  for (const { skillId, modulesCount } of await ask('/main/api/skill/getSkillsForLearner/0')) {
    const page = await ask(`/main/api/skill/getSkillDetailsById/${skillId}/1`);
    expect([skillId, modulesCount]).toEqual([skillId, page.modulesCount]);
  }

  const todo = (provider: number) => ask(`/main/api/module/getPagedToDoList?moduleProvider=${provider}`);
  const own = await todo(0);
  const ofAllTypes = [own.selfPacedModuleCount, own.liveModuleCount, own.moocModuleCount, own.iltModuleCount];
  expect(ofAllTypes.reduce((sum, count) => sum + count)).toBe(own.filteredCount);
});
