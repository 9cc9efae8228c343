import type { Texts } from '../texts.ts';

export const helmetAdherence: Texts['helmetAdherence'] = {
  fetchingProvider: 'Recherche du fournisseur…',
  redirecting: 'Ouverture de la page du fournisseur…',
  title: 'Port du casque',
};
