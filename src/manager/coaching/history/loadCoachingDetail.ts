import { readList } from '../../../core/lib/readValues';
import { LearnerModule } from '../../../models/module/LearnerModule';
import { CoachingAPIHelper, type CoachingRecord } from '../../CoachingAPIHelper';
import { COACHING_SKILL_CLASSIFICATION } from '../coachingTerms';
import { orNothing } from '../orNothing';
import type { RecommendedSkillLearning } from '../performance/PerformanceCoachingContext';
import { readCoaching } from '../readCoaching';

export type CoachingSkill = NonNullable<CoachingRecord['skillMapping']>[number];

export interface CoachingDetail {
  coaching: CoachingRecord;
  strengths: CoachingSkill[];
  opportunities: CoachingSkill[];
  /** The modules that the coach chose, by the skill that they are for. */
  learning: RecommendedSkillLearning[];
}

/** One coaching with the modules behind its ids. */
export async function loadCoachingDetail(coachingId: number): Promise<CoachingDetail> {
  const coaching = await readCoaching(coachingId);
  const mapping = readList(coaching.moduleMapping);
  const skillsOf = (classification: string) =>
    readList(coaching.skillMapping).filter(
      ({ coachingSkillClassification }) => coachingSkillClassification === classification,
    );
  const opportunities = skillsOf(COACHING_SKILL_CLASSIFICATION.OPPORTUNITY);
  const findLearning = async ({ skillId, skillName }: CoachingSkill): Promise<RecommendedSkillLearning> => {
    const chosen = new Set(mapping.filter((one) => one.skillId === skillId).map(({ moduleId }) => moduleId));
    const records = await orNothing(CoachingAPIHelper.getModulesForSkill(skillId), []);
    const modules = records.map((record) => new LearnerModule(record));
    return {
      skillId,
      title: skillName ?? '',
      data: [modules.filter(({ moduleId }) => chosen.has(moduleId))],
    };
  };
  return {
    coaching,
    strengths: skillsOf(COACHING_SKILL_CLASSIFICATION.STRENGTH),
    opportunities,
    learning: mapping.length > 0 ? await Promise.all(opportunities.map(findLearning)) : [],
  };
}
