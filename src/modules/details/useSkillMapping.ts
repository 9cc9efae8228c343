import { useState } from 'react';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { readRecords } from '../../core/lib/readValues';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { mapSkillToLearner } from '../enrolmentRequests';
import { sayThatItFailed } from './enrolmentFailure';

export interface SkillEntry {
  skillId?: number;
  skillName: string;
  /** The learner has it already. */
  isMapped?: boolean;
}

/** The skills for which a module counts. */
export function skillsOfModule(module: LearnerModule): SkillEntry[] {
  const { moduleData, skillUserDetails, skillName, skillId } = module;
  const listed = readRecords<SkillEntry>(moduleData.skillUserDetails ?? skillUserDetails);
  if (listed.length > 0) return listed;
  return skillName ? [{ skillName, skillId }] : [];
}

/** The learner has got the module's main skill together with the module. */
export function noteMainSkill(module: LearnerModule) {
  module.isEnrolledInSkill = true;
  const main = skillsOfModule(module).find(({ skillId }) => skillId === module.skillId);
  if (main) main.isMapped = true;
}

/** Adds skills of a module to the learner's own, several at a time. */
export function useSkillMapping(reload: () => Promise<unknown>) {
  const [selectedSkill, setSelectedSkill] = useState<SkillEntry | null>(null);
  const [skillLoading, setSkillLoading] = useState<Record<number, boolean>>({});
  const setLoading = (skillId: number, isLoading: boolean) =>
    setSkillLoading((loading) => ({ ...loading, [skillId]: isLoading }));

  const addSkill = async (skill = selectedSkill) => {
    const skillId = skill?.skillId;
    if (!skillId) return;
    setSelectedSkill(null);
    setLoading(skillId, true);
    try {
      await mapSkillToLearner(skillId, { isSelfEnrolled: true, isWanted: true });
      fireRefreshEvents('changedSkills');
      await reload();
    } catch {
      sayThatItFailed();
    }
    setLoading(skillId, false);
  };

  return { selectedSkill, setSelectedSkill, skillLoading, addSkill };
}
