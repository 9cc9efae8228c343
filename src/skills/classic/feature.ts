import type { Feature } from '../../shell/registry';

export const classicSkills: Feature = {};
