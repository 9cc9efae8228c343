import { useState } from 'react';
import { readRecords } from '../../core/lib/readValues';
import type { Navigation } from '../../core/Navigation';
import type { SkillRecord } from '../../models/Skill';
import { changeSkill } from './mySkillRules';
import { SkillCardStrip } from './SkillCardStrip';

interface AddedSkillsProps {
  navigation: Navigation;
  skills: SkillRecord[];
}

/** The skills that a learner got with a new role, as cards that can be opened and pinned. */
export function AddedSkills({ navigation, skills: added }: AddedSkillsProps) {
  const [skills, setSkills] = useState<SkillRecord[]>(() => readRecords(added));
  return (
    <SkillCardStrip
      navigation={navigation}
      skills={skills}
      change={(skillId, changes) => setSkills((shown) => changeSkill(shown, skillId, changes))}
    />
  );
}
