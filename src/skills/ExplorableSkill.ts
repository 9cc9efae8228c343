import { readNumeric } from '../core/lib/readValues';
import { Skill, type SkillRecord } from '../models/Skill';

const BASIC_LEVEL = 1;

interface SkillLevel {
  level: number;
  levelName: string;
}

export type ExplorableSkillRecord = SkillRecord & {
  isEnrolled?: boolean;
  programImageUrl?: string;
  userSkillRoleName?: string;
  artifactsCount?: number;
};

/** A skill that learners may add to their own. */
export class ExplorableSkill extends Skill {
  isEnrolled: boolean;
  /** The organisation assigns the skill to people like the learner; `isMandatory` if they have to take it. */
  assignableToUser = false;
  isMandatory = false;
  programImageUrl: string | undefined;
  userSkillRoleName: string;
  isSelectedOnUI: boolean;
  artifactsCount: number | undefined;

  constructor(given?: ExplorableSkillRecord | null) {
    const record: ExplorableSkillRecord = given ?? {};
    super(record);
    // `Skill` fills in defaults, but here callers need to see whether the server sent these fields.
    this.programId = record.programId as number;
    if (!record.competencyLevels) this.competencyLevels = record.competencyLevels as unknown as SkillLevel[];
    this.isEnrolled = record.isEnrolled || false;
    this.programImageUrl = record.programImageUrl;
    this.userSkillRoleName = record.userSkillRoleName || '';
    this.isSelectedOnUI = this.isEnrolled;
    this.artifactsCount = readNumeric(record.artifactsCount);
  }

  /** Sets the level that the learner starts at. */
  setCompetencyLevel(level: number) {
    this.competencyLevel = level;
  }
  getCurrentCompetencyLevel() {
    return this.competencyLevel;
  }
  checkAndSetBasicCompetencyLevel() {
    this.competencyLevel ||= BASIC_LEVEL;
  }
  getCompetencyLevels(): SkillLevel[] | undefined {
    return this.competencyLevels;
  }

  isAlreadyEnrolled() {
    return this.isEnrolled;
  }
  setEnrolled(isEnrolled: boolean) {
    this.isEnrolled = isEnrolled;
  }
  isSelected() {
    return this.isSelectedOnUI;
  }
  setSelected(isSelected: boolean) {
    this.isSelectedOnUI = isSelected;
  }
  isAssignableToUser() {
    return this.assignableToUser;
  }
  setAssignableToUser(isAssignable: boolean) {
    this.assignableToUser = isAssignable;
  }
  setMandatory(isMandatory: boolean) {
    this.isMandatory = isMandatory;
  }
}
