import { AppHelper } from '../core/AppHelper';
import { readNumeric, readRecord, readRecords, readText, withNumbers } from '../core/lib/readValues';
import { urlPart } from '../core/lib/urlPart';
import { MethodTypes } from '../core/requests/AjaxCaller';
import { isRefusal } from '../core/requests/failures';
import { getJson, type MoreOptions, postJson, requestJson, requestText } from '../core/requests/request';
import { sendCommand } from '../core/requests/sendCommand';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import type { ExplorableSkillRecord } from './ExplorableSkill';

/** The learner's progress in one skill. */
export interface GrowthProgress {
  skillId: number;
  currentProficiencyLevel?: number | null;
  initialProficiencyLevel?: number | null;
  progressPercentage?: number | null;
  completedLearningMinutes?: number | null;
  targetLearningMinutes?: number | null;
}

export interface CompetencyLevel {
  level: number;
  levelName: string;
  levelDescription: string;
}

export const skillServiceUrl = (path: string) =>
  AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.LXP_SKILL_SERVICE, path);

export const skillLearningUrl = (path: string) =>
  AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.SKILL_LEARNING, path);

/** Leaves out skills that are not in Korval's own library, if the organisation wants that. */
export const excludedSkillsQuery = () =>
  `excludeNonKorvalSkills=${Boolean(ApplicationSettingsHelper.shouldExcludeNonKorvalSkillsFromMySkills)}`;

/** The skills that the learner could add, from the categories that the organisation scores. */
export async function getExplorableSkills(): Promise<ExplorableSkillRecord[]> {
  const { isLumettaSearchEnabled, skillScoreConfiguration } = ApplicationSettingsHelper;
  const categories = Object.values(skillScoreConfiguration?.skillCategoryIds ?? {});
  const query = categories.map((id) => `programCategoryIds=${urlPart(id as number)}`).join('&');
  const path = `api/skills/explore?${query}&${excludedSkillsQuery()}`;
  const reply = await getJson(
    isLumettaSearchEnabled ? AppHelper.getModularMonolithApiUrl(path) : AppHelper.getApiUrl(path),
  );
  if (reply === null) throw new Error('No list of skills');
  return readRecords(reply);
}

/** Undefined if the server sends no score. */
export async function getSkillScoreById(skillId: number): Promise<number | undefined> {
  const reply = readRecord(await getJson(skillLearningUrl(`api/skillScores/${urlPart(skillId)}`)));
  return readNumeric(reply.skillScore) ?? undefined;
}

export const getSkillScore = async () =>
  readRecords<{ skillId: number; skillScore: number }>(await getJson(skillLearningUrl('api/skillScores')));

/** The learner's modules of a skill. The server sorts them by a key such as "dueDate", or "dueDateDesc". */
export function getSkillDetailsSummaryForLearner(skillId: number | string, sortOrder?: string) {
  const query = sortOrder === undefined ? '' : `?sortOrder=${urlPart(sortOrder)}`;
  return getJson(
    AppHelper.getApiUrl(`api/module/getSkillDetailsSummaryForLearner/${urlPart(skillId)}${query}`),
  );
}

/** The server allows this only to learners who chose the skill themselves. */
export async function leaveSkill(skillId: number, roleName: string) {
  const path = [skillId, AppHelper.getAppUser().userId, roleName].map(urlPart).join('/');
  await sendCommand(AppHelper.getApiUrl(`api/skill/unmapParticipantFromSkill/${path}`));
}

const withProgress = (progress: GrowthProgress) =>
  withNumbers(progress, [
    'currentProficiencyLevel',
    'initialProficiencyLevel',
    'progressPercentage',
    'completedLearningMinutes',
    'targetLearningMinutes',
  ]);

export async function getSkillLearningHours(skillId: number | string): Promise<GrowthProgress | null> {
  const progress = await getJson<GrowthProgress | null>(
    skillServiceUrl(`v1/skill-progress/${urlPart(skillId)}`),
  );
  return progress && withProgress(progress);
}

export const getBulkSkillProgress = async (skillIds: readonly number[]) =>
  readRecords<GrowthProgress>(await postJson(skillServiceUrl('v1/skill-progress/bulk'), skillIds)).map(
    withProgress,
  );

/** The levels to rate skills with, lowest first. */
export const getLevelDescription = async () =>
  readRecords<CompetencyLevel>(
    await getJson(
      AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.EVALUATIONS, 'api/skills/competency-levels'),
    ),
  ).map((one) => ({ ...withNumbers(one, ['level']), levelName: readText(one.levelName) }));

/** Notifies the manager that the learner is ready for the next role. Null if the server sends no approval. */
export async function updateCareerProgress() {
  const reply = await requestJson({
    serviceUrl: skillServiceUrl('v1/career-progression/complete'),
    callType: MethodTypes.PUT,
  });
  if (!reply) return null;
  const { managerComments, targetRoleName, skills } = readRecord(reply);
  return {
    managerComments: readText(managerComments),
    targetRoleName: readText(targetRoleName),
    skills: readRecords(skills),
  };
}

/** The server expects the request's body to be just the level, as a number. */
export const updateSkillProgress = (skillId: number, value: number, more: MoreOptions = {}) =>
  requestText({
    serviceUrl: skillLearningUrl(
      `api/skills/${urlPart(skillId)}/users/${urlPart(AppHelper.getAppUser().userId)}/skill-progress/update`,
    ),
    callType: MethodTypes.POST,
    parameterString: String(value),
    ...more,
  });

/** Whether the learner has a manager who can assess them. Rejects if the server hasn't said it. */
export const checkIfManagerAssigned = () =>
  requestText({
    serviceUrl: skillServiceUrl('v1/skill-assessments/manager-assigned'),
    callType: MethodTypes.HEAD,
  }).then(
    () => true,
    (failure) => {
      if (isRefusal(failure)) return false;
      throw failure;
    },
  );
