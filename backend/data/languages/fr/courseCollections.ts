import type { Texts } from '../texts.ts';

export const courseCollections: Texts['courseCollections'] = {
  allCollections: 'Toutes les collections',
  curatedForMe: 'Choisies pour moi',
  openForAll: 'Ouvertes à tous',
};
