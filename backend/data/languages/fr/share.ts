import type { Texts } from '../texts.ts';

export const share: Texts['share'] = {
  chatSent: 'Message envoyé',
  copyLinkFailure: 'Il n’y a pas encore de lien à partager.',
  copyLinkSuccess: 'Lien copié',
  creationBuzzFailure: 'Impossible d’ajouter votre publication dans {term_buzz_1}. Réessayez.',
  forwardMessageFailure: 'Impossible de charger vos discussions. Réessayez.',
  selectOptionToShare: 'Choisissez avec qui partager ceci.',
  shareArtifact: 'Ce contenu m’a été utile (%artifactType%). Jetez-y un œil.',
  shareExternal: 'Partager hors de l’application',
  shareModule: 'Ce {term_module_1} m’a été utile. Jetez-y un œil.',
  shareOnBuzz: 'Partager dans {term_buzz_1}',
  shareOnChat: 'Partager dans une discussion',
  shareOnLinkedIn: 'Partager sur LinkedIn',
};
