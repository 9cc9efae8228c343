import type { Feature } from '../../shell/registry';

export const themedQuiz: Feature = {};
