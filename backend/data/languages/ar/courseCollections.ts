import type { Texts } from '../texts.ts';

export const courseCollections: Texts['courseCollections'] = {
  allCollections: 'كل المجموعات',
  curatedForMe: 'مختارة لي',
  openForAll: 'متاحة للجميع',
};
