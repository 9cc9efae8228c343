import type { Texts } from '../texts.ts';

export const codePush: Texts['codePush'] = {
  tuvessaUpdateAvailableMessage:
    'L’application a été améliorée. Actualisez-la pour obtenir la nouvelle version.',
  appUpToDate: 'Vous avez la dernière version.',
  later: 'Plus tard',
  newUpdateAvailable: 'Nouvelle mise à jour disponible',
  progressPercentage: 'Terminé à %percentage%',
  refreshNow: 'Actualiser maintenant',
  update: 'Mettre à jour',
  updateAvailable: 'Mise à jour disponible',
  updateAvailableMessage: 'Une nouvelle version de l’application est prête. Cela ne prend qu’un instant.',
  updateNow: 'Mettre à jour maintenant',
  updating: 'Mise à jour…',
};
