import { readRecord, readRecords, withNumbers } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import { getJson } from '../../core/requests/request';
import { skillLearningUrl } from '../skillRequests';
import type { LevelEntry } from './levelEntries';

export interface SkillDetails {
  skillId?: number;
  name?: string;
  description?: string;
  imageUrl?: string;
  /** The name of the skill's family. */
  programName?: string;
  programCategoryName?: string;
  modulesCount?: number;
  isSelfEnrolled?: boolean;
  userSkillRoleName?: string;
  proficiency?: LevelEntry[] | null;
}

interface LearningCount {
  completedCount?: number | null;
  totalCount?: number | null;
}

/** The learner's figures for a skill. Levels are given by id, 0 for none. */
export interface SkillMetrics {
  skillScore?: number | null;
  degree360AssessmentScore?: number | null;
  learningAgilityScore?: number | null;
  modules?: LearningCount | null;
  artifacts?: LearningCount | null;
  /** In hours. */
  learningHours?: { current?: number | null; target?: number | null } | null;
  proficiency?: { current?: number | null; target?: number | null; careerTarget?: number | null } | null;
}

export async function getSkillDetails(skillId: number | string): Promise<SkillDetails> {
  const details = readRecord(await getJson(skillLearningUrl(`api/skills/skillDetails/${urlPart(skillId)}`)));
  if (Object.keys(details).length === 0) throw new Error('Nothing is known about the skill');
  const proficiency = readRecords<LevelEntry>(details.proficiency).map((one) => ({
    ...withNumbers(one, ['levelId']),
    level: String(one.level ?? ''),
  }));
  return { ...details, proficiency };
}

export async function getSkillMetrics(skillId: number | string): Promise<SkillMetrics> {
  const metrics: SkillMetrics = readRecord(
    await getJson(skillLearningUrl(`api/skillScores/${urlPart(skillId)}?includeLearningMetrics=true`)),
  );
  const { modules, artifacts, proficiency } = metrics;
  return {
    ...withNumbers(metrics, ['skillScore', 'degree360AssessmentScore', 'learningAgilityScore']),
    modules: modules && withNumbers(modules, ['completedCount', 'totalCount']),
    artifacts: artifacts && withNumbers(artifacts, ['completedCount', 'totalCount']),
    proficiency: proficiency && withNumbers(proficiency, ['current', 'target', 'careerTarget']),
  };
}
