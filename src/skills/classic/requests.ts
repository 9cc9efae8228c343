import { AppHelper } from '../../core/AppHelper';
import { readRecord, readRecords } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { getJson, type MoreOptions, postJson, requestText } from '../../core/requests/request';
import { sendCommand } from '../../core/requests/sendCommand';
import { throwIfRefused } from '../../core/requests/throwIfRefused';
import type { SkillRecord } from '../../models/Skill';
import type { RoleDetails } from '../assessments/careerProgression';
import { excludedSkillsQuery, skillLearningUrl } from '../skillRequests';

/** `assessmentConfig` is JSON text with `evaluationId` and `evaluationRunId`. */
interface CreatedAssessment {
  assessmentId: number;
  assessmentType?: number;
  assessmentConfig?: string;
}

interface PersonalizedSkills {
  skills: SkillRecord[];
  roleDetails: RoleDetails | null;
}

const mine = (skillId: number, path: string, people: 'user' | 'users' = 'user') =>
  skillLearningUrl(
    `api/skills/${urlPart(skillId)}/${people}/${urlPart(AppHelper.getAppUser().userId)}/${path}`,
  );

/** The server expects the request's body to be just the level, as a number. */
export const completeGrowthAssessment = (level: number, skillId: number, more: MoreOptions = {}) =>
  requestText({
    serviceUrl: mine(skillId, 'competencyLevel', 'users'),
    callType: MethodTypes.PATCH,
    parameterString: String(level),
    ...more,
  });

export async function createSkillAssesment({ skillId }: { skillId: number }) {
  const created = await postJson<CreatedAssessment | null>(mine(skillId, 'assessments'), {
    skillId,
    learnerUserId: AppHelper.getAppUser().userId,
  });
  throwIfRefused(created);
  return created;
}

/** Null if the reply is empty. */
export async function completeSkillAssesment(
  { assessmentResult }: { assessmentResult?: unknown },
  skillId: number,
  assessmentId: number,
  more: MoreOptions = {},
): Promise<{ status?: number } | null> {
  const serviceUrl = mine(skillId, `assessments/${urlPart(assessmentId)}/complete`);
  const reply = await sendCommand(serviceUrl, { assessmentId, assessmentResult }, more);
  return reply ? readRecord(reply) : null;
}

/** `isPinned` is the state before the press. */
export const setSkillPinning = (skillId: number, isPinned: boolean) =>
  sendCommand(mine(skillId, 'is-pinned'), { isSkillPinned: !isPinned });

export const getSkillsForLearners = async () =>
  readRecords<SkillRecord>(
    await getJson(
      skillLearningUrl(
        `api/skills/user/${urlPart(AppHelper.getAppUser().userId)}/program-category?includeAssessmentDetails=true&${excludedSkillsQuery()}`,
      ),
    ),
  );

/** Also returns the address that was requested, for the log of loading times. */
export async function getPersonalizedSkillsForLearners(
  includeUserRoleInfo: boolean,
): Promise<PersonalizedSkills & { serviceUrl: string }> {
  const serviceUrl = skillLearningUrl(
    `api/skills/personalised?${excludedSkillsQuery()}&includeUserRoleInfo=${includeUserRoleInfo}`,
  );
  const reply = readRecord(await getJson(serviceUrl, { userName: AppHelper.getAppUser().userName }));
  return { skills: readRecords(reply.skills), roleDetails: reply.roleDetails ?? null, serviceUrl };
}
