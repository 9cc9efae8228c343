import type { Texts } from '../texts.ts';

export const youtube: Texts['youtube'] = {
  artifactCompletionMessage: 'Regardez au moins %completionPercentage% % de cette vidéo pour la terminer.',
  completionMessage: 'Regardez au moins %completionPercentage% % de cette vidéo pour la terminer.',
  markAsComplete: 'Marquer comme terminé',
  markingAsComplete: 'Enregistrement de votre progression…',
  networkError: 'Vous avez perdu la connexion. Reconnectez-vous à Internet et ouvrez à nouveau la vidéo.',
  reDirectNote: 'Regardez la vidéo ici. Le temps passé sur YouTube ne compte pas dans votre progression.',
};
