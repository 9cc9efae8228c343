import type { Account } from './data/accounts.ts';
import type { Skill } from './data/skills.ts';
import { learnerOf } from './learning.ts';
import { skillRecord } from './records.ts';
import { competencyLevels, providerOf, scoreOf, skillStateOf } from './skillStates.ts';

/** Level 0 isn't listed: it stands for a skill that nobody has assessed yet. */
const scale = competencyLevels.map(({ level, levelName }) => ({ levelId: level, levelName }));

/** 1: the learner's role asks for the skill, 2: the learner chose it. */
const enrollmentTypeOf = (me: Account, skillId: number) =>
  learnerOf(me).skills.get(skillId)?.isSelfEnrolled ? 2 : 1;

/** A skill in both forms that the app's lists know: `name` and `competencyLevel`, `skillName` and proficiency. */
export function learnerSkillRecord(skill: Skill, me: Account) {
  const { skillId, name } = skill;
  const state = skillStateOf(me, skillId);
  return {
    ...skillRecord(skill, me),
    isSkill: true,
    isEnrolled: learnerOf(me).skills.has(skillId),
    isSkillPinned: state.isPinned,
    competencyLevel: state.level ?? 0,
    currentSkillScore: scoreOf(me, skillId),
    assessmentType: providerOf(skillId),
    assessmentId: state.assessmentId,
    status: state.level === null ? 0 : 1,
    enrollmentType: enrollmentTypeOf(me, skillId),
    korvalSkillId: skillId,
    skillName: name,
    currentProficiencyLevel: state.level,
    targetProficiencyLevel: state.target,
    proficiencyScaleLevels: scale,
    skillAssessmentDetails: { assessmentId: 7000 + skillId, allowSelfEnrollment: skillId % 6 !== 0 },
    isAIRecommendedSkill: skillId % 7 === 0,
  };
}
