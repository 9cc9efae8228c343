import type { SkillRecord } from '../../models/Skill';
import type { Feature } from '../../shell/registry';

declare module '../../core/events/events' {
  interface Events {
    /** One of the learner's skills was pinned or assessed. */
    'mySkill:changed': [skillId: number, changes: Partial<SkillRecord>];
  }
}

export const classicSkills: Feature = {
  views: { MySkillsListView: async () => (await import('./AddedSkills')).AddedSkills },
  gallery: async () => (await import('./gallerySection')).classicSkillPieces,
};
