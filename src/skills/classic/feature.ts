import type { Feature } from '../../shell/registry';

export const classicSkills: Feature = {
  views: { MySkillsListView: async () => (await import('./AddedSkills')).AddedSkills },
  gallery: async () => (await import('./gallerySection')).classicSkillPieces,
};
