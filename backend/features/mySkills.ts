import type { Account } from '../data/accounts.ts';
import { findSkill, learnerOf } from '../learning.ts';
import { programIdOf } from '../records.ts';
import { badRequest, notAllowed, Reply } from '../router.ts';
import { newId } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { learnerSkillRecord } from '../skillRecords.ts';
import {
  CareerStatus,
  careerOf,
  competencyLevels,
  levelOfScore,
  ownSkillsOf,
  Provider,
  providerOf,
  scoreOf,
  setLevel,
  skillProgressOf,
  skillStateOf,
} from '../skillStates.ts';

const LEARNING = '/svc/skill-learning/api';
const SKILLS = '/svc/lxp-skill/v1';

function readLevel(body: unknown): number {
  const level = Number(body);
  if (!competencyLevels.some((one) => one.level === level)) throw badRequest('There is no such level.');
  return level;
}

const skillRecordsOf = (me: Account) => ownSkillsOf(me).map((skill) => learnerSkillRecord(skill, me));

/** The skill in a path. The path also names its learner, who has to be the one asking. */
function ownSkill(params: { skillId: string; userId: string }, me: Account) {
  if (Number(params.userId) !== me.userId) throw notAllowed();
  return findSkill(params.skillId, me);
}

function startAssessment(me: Account, skillId: number, assessmentType: number) {
  const assessmentId = newId();
  skillStateOf(me, skillId).assessmentId = assessmentId;
  const evaluation = { evaluationId: 61, evaluationRunId: assessmentId };
  const assessmentConfig = assessmentType === Provider.EVALUATION ? JSON.stringify(evaluation) : '';
  return { assessmentId, assessmentType, assessmentConfig };
}

function endAssessment(me: Account, skillId: number, { score, level }: { score?: unknown; level?: unknown }) {
  const state = skillStateOf(me, skillId);
  if (state.assessmentId === null) throw badRequest('No assessment of this skill is under way.');
  state.assessmentId = null;
  const reached = typeof score === 'number' && score > 0 ? levelOfScore(score) : (state.level ?? 1);
  state.level = typeof level === 'number' ? level : reached;
  if (typeof score === 'number') state.score = score;
}

/** The app recognises this error code: an assessment of the skill is already under way. */
const assessmentUnderWay = () =>
  new Reply(409, 'application/json', JSON.stringify([{ errorCode: 'LSS_SKILLASSESSMENT_021' }]));

/** The learner's own skills: levels, scores, goals and assessments. */
export const mySkillRoutes = [
  memberRoute('GET', `${LEARNING}/skillScores`, (_, me) =>
    ownSkillsOf(me).map((skill) => ({
      skillId: skill.skillId,
      programId: programIdOf(skill),
      skillScore: scoreOf(me, skill.skillId),
    })),
  ),
  memberRoute('GET', `${LEARNING}/skills/user/:userId/program-category`, (_, me) => skillRecordsOf(me)),
  memberRoute('GET', `${LEARNING}/skills/user/:userId/program-category/metrics`, (_, me) => {
    const categories = new Map(
      skillRecordsOf(me).map((one) => [one.programCategoryId, one.programCategoryName]),
    );
    return [...categories].map(([programCategoryId, programCategoryName]) => ({
      programCategoryId,
      programCategoryName,
    }));
  }),
  memberRoute('GET', `${LEARNING}/skills/personalised`, ({ query }, me) => ({
    skills: skillRecordsOf(me),
    roleDetails: query.get('includeUserRoleInfo') === 'true' ? careerOf(me) : null,
  })),
  memberRoute(
    'PATCH',
    `${LEARNING}/skills/:skillId/users/:userId/competencyLevel`,
    ({ params, body }, me) => {
      const { skillId } = ownSkill(params, me);
      setLevel(me, skillId, readLevel(body));
      return { status: true };
    },
  ),
  memberRoute(
    'POST',
    `${LEARNING}/skills/:skillId/users/:userId/skill-progress/update`,
    ({ params, body }, me) => {
      const { skillId } = ownSkill(params, me);
      skillStateOf(me, skillId).level = readLevel(body);
      return { status: true };
    },
  ),
  memberRoute('POST', `${LEARNING}/skills/:skillId/user/:userId/is-pinned`, ({ params, body }, me) => {
    skillStateOf(me, ownSkill(params, me).skillId).isPinned = body.isSkillPinned === true;
    return { status: true };
  }),
  memberRoute('POST', `${LEARNING}/skills/:skillId/user/:userId/assessments`, ({ params }, me) => {
    const { skillId } = ownSkill(params, me);
    return startAssessment(me, skillId, providerOf(skillId));
  }),
  memberRoute(
    'POST',
    `${LEARNING}/skills/:skillId/user/:userId/assessments/:assessmentId/complete`,
    ({ params, body }, me) => {
      const { skillId } = ownSkill(params, me);
      if (skillStateOf(me, skillId).assessmentId !== Number(params.assessmentId)) {
        throw badRequest('This is another assessment.');
      }
      endAssessment(me, skillId, { score: body.assessmentResult?.score });
      return { status: 1 };
    },
  ),

  memberRoute('GET', `${SKILLS}/skills/personalised`, (_, me) =>
    skillRecordsOf(me).map((record, index) => ({ ...record, skillDisplayOrder: index + 1 })),
  ),
  memberRoute('GET', `${SKILLS}/skills/learner/program-category`, ({ query }, me) =>
    skillRecordsOf(me).filter(
      ({ programCategoryId }) => programCategoryId === Number(query.get('programCategoryId')),
    ),
  ),
  memberRoute('GET', `${SKILLS}/skills/role-readiness-details`, (_, me) => ({
    designation: me.jobTitle,
    roleReadinessPercentage: Math.round(careerOf(me).roleScore),
  })),
  memberRoute('POST', `${SKILLS}/skill-assessments/learners/assign`, ({ body }, me) => {
    const { skillId } = findSkill(body.skillId, me);
    if (skillStateOf(me, skillId).assessmentId !== null) return assessmentUnderWay();
    const isEvaluation = providerOf(skillId) === Provider.EVALUATION;
    return startAssessment(me, skillId, isEvaluation ? Provider.EVALUATION : Provider.ADAPTIVE);
  }),
  memberRoute('POST', `${SKILLS}/skill-assessments/learners/complete`, ({ body }, me) => {
    const { skillId } = findSkill(body.skillId, me);
    endAssessment(me, skillId, { score: body.score, level: body.currentProficiencylevel });
    return { status: true };
  }),
  memberRoute('PUT', `${SKILLS}/career-progression/complete`, (_, me) => {
    const career = careerOf(me);
    if (career.careerProgressionStatus !== CareerStatus.APPROVED) throw badRequest('Nothing was approved.');
    career.careerProgressionStatus = CareerStatus.COMPLETED;
    return {
      managerComments:
        'You are ready for it. Begin with what you like least, and ask whenever you are stuck.',
      targetRoleName: 'Team lead',
      skills: skillRecordsOf(me).slice(0, 3),
    };
  }),

  memberRoute('GET', `${SKILLS}/skill-progress/:skillId`, ({ params }, me) =>
    skillProgressOf(me, findSkill(params.skillId, me).skillId),
  ),
  memberRoute('POST', `${SKILLS}/skill-progress/bulk`, ({ body }, me) =>
    (Array.isArray(body) ? body : [])
      .filter((skillId) => learnerOf(me).skills.has(Number(skillId)))
      .map((skillId) => skillProgressOf(me, Number(skillId))),
  ),
  memberRoute('GET', '/svc/evaluation/api/skills/competency-levels', () => competencyLevels),
];
