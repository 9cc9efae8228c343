import type { Texts } from '../texts.ts';

export const forms: Texts['forms'] = {
  title: 'Formulaires',
};
