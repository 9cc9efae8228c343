import type { Feature } from '../../shell/registry';

export const offlineModules: Feature = {};
