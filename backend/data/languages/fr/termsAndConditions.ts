import type { Texts } from '../texts.ts';

export const termsAndConditions: Texts['termsAndConditions'] = {
  accept: 'J’accepte',
  acceptAndContinue: 'Accepter et continuer',
  declineAndLogout: 'Refuser et se déconnecter',
  notSaved: 'Impossible d’enregistrer votre accord. Nous vous le redemanderons la prochaine fois.',
  title: 'Conditions d’utilisation',
};
