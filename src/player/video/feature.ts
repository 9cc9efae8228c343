import type { Feature } from '../../shell/registry';

export const video: Feature = {};
