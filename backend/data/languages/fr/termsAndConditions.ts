import type { Texts } from '../texts.ts';

export const termsAndConditions: Texts['termsAndConditions'] = {
  accept: 'J’accepte',
  title: 'Conditions d’utilisation',
};
