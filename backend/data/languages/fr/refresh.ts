import type { Texts } from '../texts.ts';

export const refresh: Texts['refresh'] = {
  refreshBanner: 'Ce que vous voyez ici peut dater de {0}. Actualisez pour avoir les dernières informations.',
  refreshButton: 'Actualiser',
  refreshMessage:
    'Pour s’ouvrir plus vite, l’application garde pendant {0} ce qu’elle a chargé. Actualisez maintenant pour avoir les dernières informations.',
  refreshTitle: 'Voir les dernières informations ?',
  refreshToolTip: 'Vous pourrez actualiser à nouveau dans {time} secondes.',
};
