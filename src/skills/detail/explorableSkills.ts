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
  /** The learner only looks at the skills: none are assigned or selected. */
  enrollmentMode: boolean;
  /** Skills assigned by the organisation are selected from the start. */
  isPreselected: boolean;
}

const byProgram = (first: ExplorableSkill, second: ExplorableSkill) =>
  first.programName === second.programName ? 0 : first.programName < second.programName ? -1 : 1;

const comesFirst = (skill: ExplorableSkill) => skill.isAlreadyEnrolled() || skill.isAssignableToUser();

/** Groups the skills by program. In each group, skills that the learner has or is assigned come first. */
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

/** The learner's value for each profile field, as the text of a number; "NaN" if there is none. */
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

/** The skills that the learner can add, with the organisation's assignments marked. */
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
      // The skills can be shown without their assignments.
      logFailure('Skill assignments', failure);
    }
  }
  return groupSkills(skills);
}

/** The selected skills that the learner doesn't have yet. */
export const skillsToEnrol = (groups: SkillGroup[]): ExplorableSkill[] =>
  groups.flatMap(({ skills }) => skills.filter((skill) => skill.isSelected() && !skill.isAlreadyEnrolled()));
