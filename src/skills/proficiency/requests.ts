import { AppHelper } from '../../core/AppHelper';
import { readRecord, readRecords, withNumbers } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import { getJson, type MoreOptions, postJson } from '../../core/requests/request';
import { sendCommand } from '../../core/requests/sendCommand';
import { isRefusedReply, throwIfRefused } from '../../core/requests/throwIfRefused';
import type { ScaleLevel } from '../../models/getProficiencyLevel';
import type { LearningItem } from '../learningItems';
import type { SkillLearnerDetails } from '../learningProgress';
import { excludedSkillsQuery, skillLearningUrl, skillServiceUrl } from '../skillRequests';

/** A skill in the lists of skills by proficiency level. */
export interface ProficiencySkill {
  skillId: number;
  skillName: string;
  programCategoryName?: string;
  /** One of `SkillEnrollmentTypes`; without it, the learner chose the skill. */
  enrollmentType?: number | null;
  /** The skill's id in Korval's own skill library; 0 or null if the organisation made the skill. */
  korvalSkillId?: number | null;
  /** Null until the learner has been assessed. */
  currentProficiencyLevel?: number | null;
  targetProficiencyLevel?: number | null;
  proficiencyScaleLevels?: ScaleLevel[] | null;
  skillAssessmentDetails?: { assessmentId: number; allowSelfEnrollment: boolean } | null;
  isAIRecommendedSkill?: boolean;
  skillDisplayOrder?: number;
  imageUrl?: string;
}

interface AssignedAssessment {
  assessmentId: number;
  /** One of `SkillAssessmentProvider`. */
  assessmentType: number;
  /** JSON text. For an evaluation it contains `evaluationId` and `evaluationRunId`. */
  assessmentConfig?: string;
}

/** One skill with all its details, including a description of each level. */
export interface SkillDetails extends SkillLearnerDetails {
  proficiencyDescriptions?: { levelId: number; level: string; description: string; knowledge: string }[];
}

export async function createSkillAssesment({ skillId }: { skillId: number }) {
  const assigned = await postJson<AssignedAssessment | null>(
    skillServiceUrl('v1/skill-assessments/learners/assign'),
    { skillId },
  );
  throwIfRefused(assigned);
  return assigned && withNumbers(assigned, ['assessmentType']);
}

/** `assessmentResult` is only set for adaptive assessments; evaluations have neither a level nor a score. */
export const completeSkillAssesment = (
  result: { assessmentResult?: { currentProficiency?: number; score?: number } | null },
  skillId: number,
  more: MoreOptions = {},
): Promise<unknown> =>
  sendCommand(
    skillServiceUrl('v1/skill-assessments/learners/complete'),
    {
      currentProficiencylevel: result.assessmentResult?.currentProficiency,
      skillId,
      score: result.assessmentResult?.score,
    },
    more,
  );

/** How well the learner's skills fit their role. */
export const getRoleScore = async (): Promise<{ designation?: string; roleReadinessPercentage?: number }> =>
  withNumbers<{ designation?: string; roleReadinessPercentage?: number }>(
    readRecord(await getJson(skillServiceUrl('v1/skills/role-readiness-details'))),
    ['roleReadinessPercentage'],
  );

export const getSkillCategories = async () =>
  readRecords<{ programCategoryId: number; programCategoryName: string }>(
    await getJson(
      skillLearningUrl(
        `api/skills/user/${urlPart(AppHelper.getAppUser().userId)}/program-category/metrics?includeSkillsCount=false&${excludedSkillsQuery()}`,
      ),
    ),
  );

export const getSkillsByCategoryId = async (programCategoryId: number) =>
  readRecords<ProficiencySkill>(
    await getJson(
      skillServiceUrl(
        `v1/skills/learner/program-category?programCategoryId=${urlPart(programCategoryId)}&includeAssessmentDetails=true`,
      ),
    ),
  ).map(withLevels);

/** Also returns the address that was requested, for the log of loading times. */
export async function getPersonalizedSkillsForLearners() {
  const serviceUrl = skillServiceUrl('v1/skills/personalised?includeAssessmentDetails=true');
  const reply = await getJson(serviceUrl, { userName: AppHelper.getAppUser().userName });
  return { skills: readRecords<ProficiencySkill>(reply).map(withLevels), serviceUrl };
}

const readScale = (levels?: ScaleLevel[] | null) =>
  levels && readRecords(levels).map((level) => withNumbers(level, ['levelId']));

const withLevels = (skill: ProficiencySkill): ProficiencySkill => ({
  ...withNumbers(skill, ['enrollmentType', 'currentProficiencyLevel', 'targetProficiencyLevel']),
  proficiencyScaleLevels: readScale(skill.proficiencyScaleLevels),
});

const skillUrl = (skillId: number, path: string) => skillServiceUrl(`v1/skills/${urlPart(skillId)}/${path}`);

export async function getSkillDetailsBySkillId(skillId: number): Promise<SkillDetails | null> {
  const skill = await getJson<SkillDetails | null>(
    skillUrl(skillId, 'learner/details?includeAssessmentDetails=true'),
  );
  if (!skill) return null;
  const { proficiency, learningMinutes, proficiencyDescriptions } = skill;
  return {
    ...withNumbers(skill, ['enrollmentType']),
    proficiency: proficiency && withNumbers(proficiency, ['current', 'target', 'careerTarget']),
    learningMinutes: learningMinutes && withNumbers(learningMinutes, ['completed', 'target']),
    proficiencyScaleLevels: readScale(skill.proficiencyScaleLevels),
    proficiencyDescriptions: proficiencyDescriptions?.map((one) => withNumbers(one, ['levelId'])),
  };
}

/** Modules and content items of outside partners that are recommended for a skill. */
export const getSkillsLearningRecommendations = async (skillId: number) =>
  readRecords<LearningItem>(await getJson(skillUrl(skillId, 'learningRecommendations')));

/** The organisation's own modules and content items for a skill. */
export const getSkillsInHouseContent = async (skillId: number) =>
  readRecords<LearningItem>(await getJson(skillUrl(skillId, 'inhouseContentLearningRecommendations')));

/** How many content items there are for each skill. */
export const getArtefactsCount = async () =>
  readRecords<{ skillId: number; artifactsCount: number }>(
    await getJson(skillLearningUrl('api/skills/artifacts/count')),
  );

const LEARNERS_OWN_CHOICE = 1;

/** Adds all skills to the learner's own. Resolves with false if the server refused. */
export async function addSkills(skillIds: number[]): Promise<boolean> {
  const reply = await postJson(AppHelper.getApiUrl('api/skill/mapSpecificSkillsToUser'), {
    skills: skillIds.map((skillId) => ({ skillId })),
    userContext: AppHelper.UserContexts.LEARNER,
    isSelfEnrolled: true,
    enrollmentSource: LEARNERS_OWN_CHOICE,
  });
  return Boolean(reply) && !isRefusedReply(reply);
}
