import type { Texts } from '../texts.ts';

export const termsAndConditions: Texts['termsAndConditions'] = {
  accept: 'J’accepte',
  acceptAndContinue: 'Accepter et continuer',
  declineAndLogout: 'Refuser et se déconnecter',
  title: 'Conditions d’utilisation',
};
