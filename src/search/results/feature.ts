import type { Feature } from '../../shell/registry';

export const searchResults: Feature = {};
