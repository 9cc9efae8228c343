import type { Account } from '../data/accounts.ts';
import { DRAFT, posts } from '../data/feed.ts';
import { LiveProvider, ModuleType } from '../data/module.ts';
import { onePagePdf } from '../data/onePagePdf.ts';
import { completedOn, dayAt, learnerOf, modulesOf, percentageOf, skillsOf } from '../learning.ts';
import { badRequest, file, notAllowed, notFound, Refusal, route } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { pendingSignaturesOf } from '../signInAnswer.ts';
import { ownSkillsOf, partScoresOf, scoreOf } from '../skillStates.ts';
import { rankOf } from './leaderboard.ts';
import { earnedCertificatesOf } from './ownCertificates.ts';
import { ownTeamsOf } from './teams.ts';

interface Period {
  from: string;
  to: string;
}

const isIn = ({ from, to }: Period, date: string | null) =>
  !from || (date !== null && date >= from && date <= to);

function moduleAnalytics(me: Account, period: Period) {
  const { enrolments, progress } = learnerOf(me);
  const enrolled = modulesOf(me).filter(({ moduleId }) => enrolments.has(moduleId));
  const completed = enrolled.filter((module) => percentageOf(module, me) === 100);
  const missed = enrolled.filter(
    (module) =>
      (module.dueInDays ?? 0) < 0 && !completed.includes(module) && isIn(period, dayAt(module.dueInDays!)),
  );
  const done = completed.filter((module) => isIn(period, completedOn(module, me)));
  const used = [...progress.values()].filter(({ lastAccessedDate }) => isIn(period, lastAccessedDate));
  return {
    completionRatio: enrolled.length ? Math.round((completed.length / enrolled.length) * 100) : 0,
    enrolledModules: enrolled.length,
    completedModules: done.length,
    missedModules: missed.length,
    timeSpentInMinutes: used.reduce((sum, { minutes }) => sum + minutes, 0),
  };
}

/** What the dashboard's tiles show. */
const statistics: Record<string, (me: Account, period: Period) => unknown> = {
  getCertificatesEarnedCountForLearner: (me, period) =>
    earnedCertificatesOf(me).filter(({ issuedOn }) => isIn(period, issuedOn)).length,
  getBuzzPostCountForLearner: (me, period) =>
    posts.now.filter(
      ({ userId, status, createdOn }) => userId === me.userId && status !== DRAFT && isIn(period, createdOn),
    ).length,
  getModuleAnalyticsCountForLearner: moduleAnalytics,
  getUserRankForLearner: rankOf,
  getTeamCountForLearner: (me) => ownTeamsOf(me).length,
  getSkillAnalyticsCountForLearner: (me) => ({ skillsEnrolled: learnerOf(me).skills.size }),
};

const consentText =
  '<p>Your team lead sees which courses you have completed and when they are due.</p>' +
  '<ul><li>Answers in quizzes stay between you and your trainer.</li>' +
  '<li>You can ask for a copy of your data at any time.</li></ul>' +
  '<p>By accepting you sign this agreement electronically.</p>';

function findSignature(me: Account, signatureId: unknown) {
  const signature = pendingSignaturesOf(me).find((one) => one.signatureId === Number(signatureId));
  if (!signature) throw notFound('This agreement');
  return signature;
}

/** What the home and its dashboard ask for. */
export const homeRoutes = [
  memberRoute('GET', '/svc/analytics-widgets/api/analytics/:name', ({ params, query }, me) => {
    const read = Object.hasOwn(statistics, params.name) && statistics[params.name];
    if (!read) throw notFound('This statistic');
    return read(me, { from: query.get('fromTimePeriod') ?? '', to: query.get('toTimePeriod') ?? '' });
  }),

  memberRoute('GET', '/svc/skill-scoring/api/SkillScoreService', ({ query }, me) => {
    if (Number(query.get('userId')) !== me.userId) throw notAllowed();
    return ownSkillsOf(me).map(({ skillId }) => {
      const { degree360, learningAgility } = partScoresOf(me, skillId);
      return {
        skillId,
        skillScore: scoreOf(me, skillId),
        Degree360AssessmentScore: degree360,
        learningAgilityScore: learningAgility,
      };
    });
  }),

  memberRoute('GET', '/svc/functions/api/GetBenchScorecardAvailability', ({ query }, me) => {
    if (Number(query.get('userId')) !== me.userId) throw notAllowed();
    return {
      scorecardType1Available: me.managerId !== null,
      scorecardType2Available: false,
      scorecardType3Available: false,
    };
  }),
  memberRoute('GET', '/svc/functions/api/GetBenchScorecardPdf', ({ query }, me) => {
    if (Number(query.get('userId')) !== me.userId) throw notAllowed();
    if (query.get('scorecardType') !== '1' || me.managerId === null) throw notFound('This scorecard');
    return '{origin}/svc/functions/scorecard.pdf';
  }),
  route('GET', '/svc/functions/scorecard.pdf', () =>
    file(
      'application/pdf',
      onePagePdf('Scorecard', 'Working at height: 82', 'First aid: 74', 'Teamwork: 91'),
    ),
  ),

  // Live classes that have started, by the id of their module.
  memberRoute(
    'POST',
    '/main/api/user/getStartedLiveModuleClassesNotificationsByModuleId',
    ({ bytes }, me) => {
      const ids: unknown = JSON.parse(bytes.toString() || 'null');
      if (!Array.isArray(ids)) throw badRequest('No classes were named.');
      return modulesOf(me)
        .filter(
          ({ moduleId, moduleType }) => moduleType === ModuleType.LIVE && ids.map(Number).includes(moduleId),
        )
        .map(({ moduleId, name, skillId, session }) => ({
          eventData: {
            moduleId,
            lessonId: moduleId,
            moduleName: name,
            moduleCourseType: session?.provider ?? LiveProvider.CLASSIC,
            skillName: skillsOf(me).find((skill) => skill.skillId === skillId)?.name ?? '',
          },
        }));
    },
  ),
  memberRoute(
    'GET',
    '/main/api/lessonplanning/getLiveClassJoiningDetails/:sessionId/:isTrainer',
    ({ params }) => ({
      batchId: 8,
      sessionId: Number(params.sessionId),
      topicName: 'Fractions',
      batchName: 'Class 8b',
      courseName: 'Mathematics',
      canJoinLiveClass: true,
    }),
  ),

  // Agreements that have to be signed after signing in.
  memberRoute(
    'GET',
    '/svc/selfpaced-module/v1/e-signatures/:signatureId/get-mapped-signature',
    ({ params }, me) => {
      findSignature(me, params.signatureId);
      return { actionName: 'How we use your learning data', message: consentText };
    },
  ),
  memberRoute('POST', '/svc/selfpaced-module/v1/e-signatures/login/user-consent', ({ body }, me) => {
    const { userContext, entityType } = findSignature(me, body.signatureId);
    if (Number(body.entityId) !== userContext || Number(body.entityType) !== entityType) {
      throw new Refusal(400, 'WRONG_AGREEMENT', 'This agreement belongs to something else.');
    }
    me.hasToSign = false;
    return { status: true };
  }),
];
