import { AppHelper } from '../../core/AppHelper';
import { isRecord, readRecord, readRecords, withNumbers } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import { getJson, postJson } from '../../core/requests/request';
import { sendCommand } from '../../core/requests/sendCommand';
import type { ModuleRecord } from '../../models/module/ModuleFields';
import { ExplorableSkill, type ExplorableSkillRecord } from '../ExplorableSkill';
import type { UserDefinedFieldRecord } from '../UserDefinedField';

/** If `skill` is missing, the learner no longer has the skill. */
export interface SkillSummary {
  skill?: ExplorableSkill;
  modulesCount?: number;
  isSelfEnrolled?: boolean;
  completionPercentage?: number;
  userSkillRoleName?: string;
  enrolledLearnerCount?: number;
}

export interface SkillAssignment {
  skillId: number;
  isMandatory: boolean;
  competencyLevel: number;
}

const { LEARNER } = AppHelper.UserContexts;

export async function getSkillDetailsById(skillId: number | string): Promise<SkillSummary> {
  const path = `api/skill/getSkillDetailsById/${urlPart(skillId)}/${LEARNER}`;
  const reply = readRecord(await getJson(AppHelper.getApiUrl(path)));
  return { ...reply, skill: isRecord(reply.skill) ? new ExplorableSkill(reply.skill) : undefined };
}

/** The skill's modules, including those that the learner is not enrolled in. */
export const getModulesToExplore = async (skillId: number | string) =>
  readRecords<ModuleRecord>(
    await getJson(AppHelper.getApiUrl(`api/module/getSkillDetailsSummaryForExplore/${urlPart(skillId)}`)),
  );

export async function getSkillExplorationData() {
  const reply = readRecord(
    await getJson(AppHelper.getApiUrl('api/skill/getSkillExplorationDataForLearner/true')),
  );
  return {
    skills: readRecords<ExplorableSkillRecord>(reply.skillsData),
    fields: readRecords<UserDefinedFieldRecord>(reply.userDefinedFields),
  };
}

/** Whether the learner got the skills after all, when adding them brought no clear reply. */
export async function hasAllSkills(wanted: ExplorableSkill[]): Promise<boolean> {
  const { skills } = await getSkillExplorationData();
  const own = skills.filter(({ isEnrolled }) => isEnrolled).map(({ skillId }) => skillId);
  return wanted.every(({ skillId }) => own.includes(skillId));
}

/** The skills that the organisation assigns to people with these profile values. */
export const getSkillAssignments = async (fields: { fieldId: number; fieldValue: string }[]) =>
  readRecords<SkillAssignment>(
    await postJson(AppHelper.getApiUrl('api/skill/getSkillAssignmentsForUDFValues'), fields),
  ).map((assignment) => withNumbers(assignment, ['competencyLevel']));

export const addSkills = (skills: ExplorableSkill[]) =>
  sendCommand(AppHelper.getApiUrl('api/skill/mapSpecificSkillsToUser'), {
    skills: skills.map((skill) => ({
      skillId: skill.skillId,
      competencyLevel: skill.getCurrentCompetencyLevel(),
    })),
    userContext: LEARNER,
    fieldsToUpdate: null,
    isSelfEnrolled: true,
  });
