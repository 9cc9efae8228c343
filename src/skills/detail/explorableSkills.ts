import { AppHelper } from '../../core/AppHelper';
import { readRecord } from '../../core/lib/readValues';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { logFailure } from '../../models/logFailure';
import { ExplorableSkill } from '../ExplorableSkill';
import { UserDefinedField } from '../UserDefinedField';
import { getSkillAssignments, getSkillExplorationData, type SkillAssignment } from './requests';

export interface SkillGroup {
  programName: string;
  skills: ExplorableSkill[];
}

interface ExploreChoice {
  /** Only to look at: nothing is assigned or chosen. */
  enrollmentMode: boolean;
  /** What the organisation assigns is chosen from the start. */
  isPreselected: boolean;
}

const byProgram = (first: ExplorableSkill, second: ExplorableSkill) =>
  first.programName === second.programName ? 0 : first.programName < second.programName ? -1 : 1;

const comesFirst = (skill: ExplorableSkill) => skill.isAlreadyEnrolled() || skill.isAssignableToUser();

/** By program; what the learner has or should have comes first in each. */
export function groupSkills(skills: ExplorableSkill[]): SkillGroup[] {
  const groups = new Map<string, ExplorableSkill[]>();
  for (const skill of [...skills].sort(byProgram)) {
    groups.set(skill.programName, [...(groups.get(skill.programName) ?? []), skill]);
  }
  return [...groups].map(([programName, own]) => ({
    programName,
    skills: [...own].sort((first, second) => Number(comesFirst(second)) - Number(comesFirst(first))),
  }));
}

/** The learner's value of each field, read as a number; the server wants it as text, also without one. */
function valuesOf(fields: UserDefinedField[]) {
  const own = readRecord(AppHelper.getAppUser().metaInformation);
  return fields.map(({ fieldId, fieldName }) => ({
    fieldId,
    fieldValue: String(Number.parseInt(own[UserDefinedField.getFormattedFieldKey(fieldName)], 10)),
  }));
}

function assign(skills: ExplorableSkill[], assignments: SkillAssignment[], isPreselected: boolean) {
  for (const { skillId, isMandatory, competencyLevel } of assignments) {
    for (const skill of skills.filter((one) => one.skillId === skillId)) {
      skill.setAssignableToUser(true);
      skill.setMandatory(isMandatory);
      skill.setCompetencyLevel(competencyLevel);
      if (isPreselected) skill.setSelected(true);
    }
  }
}

/** What the learner may add, and what the organisation would have them add. */
export async function loadSkillGroups({
  enrollmentMode,
  isPreselected,
}: ExploreChoice): Promise<SkillGroup[]> {
  const { skills: records, fields } = await getSkillExplorationData();
  const isLeftOut = ({ korvalSkillId }: ExplorableSkill) =>
    ApplicationSettingsHelper.shouldExcludeKorvalSkills && Number(korvalSkillId) > 0;
  const skills = records.map((record) => new ExplorableSkill(record)).filter((skill) => !isLeftOut(skill));
  for (const skill of skills) skill.checkAndSetBasicCompetencyLevel();
  if (!enrollmentMode) {
    const guiding = fields
      .map((record) => new UserDefinedField(record))
      .filter((field) => field.isListType());
    try {
      assign(skills, await getSkillAssignments(valuesOf(guiding)), isPreselected);
    } catch (failure) {
      // The list is there without it.
      logFailure('Skill assignments', failure);
    }
  }
  return groupSkills(skills);
}

/** Those that have been chosen and are new to the learner, in the order of the page. */
export const skillsToEnrol = (groups: SkillGroup[]): ExplorableSkill[] =>
  groups.flatMap(({ skills }) => skills.filter((skill) => skill.isSelected() && !skill.isAlreadyEnrolled()));
