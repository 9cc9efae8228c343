import type { Feature } from '../../shell/registry';

export const interactive: Feature = {};
