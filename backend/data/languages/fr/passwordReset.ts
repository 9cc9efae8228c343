import type { Texts } from '../texts.ts';

export const passwordReset: Texts['passwordReset'] = {
  passwordReset001: 'Impossible de changer votre mot de passe. Demandez un nouveau lien et réessayez.',
  signInFirst:
    'Votre nouveau mot de passe est peut-être déjà enregistré. Essayez d’abord de vous connecter avec celui-ci. Si cela ne fonctionne pas, demandez un nouveau lien.',
};
