import type { SkillRecord } from '../../models/Skill';
import type { Feature } from '../../shell/registry';

declare module '../../core/events/events' {
  interface Events {
    /** The learner has pinned, unpinned or been assessed in one of their skills. */
    'mySkill:changed': [skillId: number, changes: Partial<SkillRecord>];
  }
}

/** The learner's skills by score. Organisations with `isLxpEssentials` have `proficiency/` instead. */
export const classicSkills: Feature = {
  gallery: async () => (await import('./gallerySection')).classicSkillPieces,
};
