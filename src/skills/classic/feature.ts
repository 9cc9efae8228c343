import type { SkillRecord } from '../../models/Skill';
import type { Feature } from '../../shell/registry';
import type { AddedSkillsProps } from './AddedSkills';

declare module '../../core/events/events' {
  interface Events {
    /** The learner has pinned, unpinned or been assessed in one of their skills. */
    'mySkill:changed': [skillId: number, changes: Partial<SkillRecord>];
  }
}

declare module '../../shell/registry' {
  interface SharedViews {
    MySkillsListView: AddedSkillsProps;
  }
}

/** The learner's skills by score. Organisations with `isLxpEssentials` have `proficiency/` instead. */
export const classicSkills: Feature = {
  views: { MySkillsListView: async () => (await import('./AddedSkills')).AddedSkills },
  gallery: async () => (await import('./gallerySection')).classicSkillPieces,
};
