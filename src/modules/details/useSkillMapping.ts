import { useState } from 'react';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { readRecords } from '../../core/lib/readValues';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { mapSkillToLearner } from '../enrolmentRequests';
import { showSomethingWentWrong } from './enrolmentFailure';

export interface SkillEntry {
  skillId?: number;
  skillName: string;
  /** Whether the learner has the skill already. */
  isMapped?: boolean;
}

/** The skills that a module counts for. */
export function skillsOfModule(module: LearnerModule): SkillEntry[] {
  const { moduleData, skillUserDetails, skillName, skillId } = module;
  const listed = readRecords<SkillEntry>(moduleData.skillUserDetails ?? skillUserDetails);
  if (listed.length > 0) return listed;
  return skillName ? [{ skillName, skillId }] : [];
}

/** Marks the module's main skill as one of the learner's own, after they got it by enrolling. */
export function markMainSkillAsOwn(module: LearnerModule) {
  module.isEnrolledInSkill = true;
  const main = skillsOfModule(module).find(({ skillId }) => skillId === module.skillId);
  if (main) main.isMapped = true;
}

/** Adds skills of a module to the learner's own. Several can be under way at a time. */
export function useSkillMapping(reload: () => Promise<unknown>) {
  const [selectedSkill, setSelectedSkill] = useState<SkillEntry | null>(null);
  const [skillLoading, setSkillLoading] = useState<Record<number, boolean>>({});
  const setLoading = (skillId: number, isLoading: boolean) =>
    setSkillLoading((loading) => ({ ...loading, [skillId]: isLoading }));

  const addSkill = async (skill = selectedSkill) => {
    const skillId = skill?.skillId;
    if (!skillId) return;
    setLoading(skillId, true);
    try {
      await mapSkillToLearner(skillId, { isSelfEnrolled: true, isWanted: true });
      fireRefreshEvents('changedSkills');
      await reload();
    } catch {
      showSomethingWentWrong();
    }
    setLoading(skillId, false);
  };

  return { selectedSkill, setSelectedSkill, skillLoading, addSkill };
}
