import type { Feature } from '../../shell/registry';

export const flashcards: Feature = {};
