import type { Texts } from '../texts.ts';

export const newSearch: Texts['newSearch'] = {
  note: 'À noter : ',
  oldSearchExpiryPopupDescription: 'Trouvez plus vite ce qu’il vous faut, avec de meilleurs résultats.',
  oldSearchExpiryPopupInfo: 'l’ancienne recherche va bientôt disparaître.',
  oldSearchExpiryPopupTitle: 'Essayez la nouvelle recherche',
  switchNow: 'Changer maintenant',
};
