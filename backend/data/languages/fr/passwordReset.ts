import type { Texts } from '../texts.ts';

export const passwordReset: Texts['passwordReset'] = {
  passwordReset001: 'Impossible de changer votre mot de passe. Demandez un nouveau lien et réessayez.',
};
