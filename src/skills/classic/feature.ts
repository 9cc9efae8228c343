import type { Feature } from '../../shell/registry';

export const classicSkills: Feature = {
  gallery: async () => (await import('./gallerySection')).classicSkillPieces,
};
