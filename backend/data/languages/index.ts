import { arabic } from './ar/index.ts';
import { french } from './fr/index.ts';
import type { PartOfTexts } from './partOfTexts.ts';

type Versions = Record<string, { version: number; texts: PartOfTexts }>;

/** Language files for everybody; English is built into the app. Raise `version` with every change. */
export const commonTexts: Versions = {
  ar: { version: 28, texts: arabic },
  fr: { version: 27, texts: french },
};

/** Texts that single organisations word differently. */
export const clientTexts: Record<string, Versions> = {
  Nordwind: {
    en: { version: 1, texts: { drawer: { yourLearningDashboard: 'Learning at Nordwind' } } },
  },
};
