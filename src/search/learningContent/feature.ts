import type { Feature } from '../../shell/registry';

export const learningContent: Feature = {};
