import type { Feature } from '../../shell/registry';

export const assistedSearch: Feature = {};
