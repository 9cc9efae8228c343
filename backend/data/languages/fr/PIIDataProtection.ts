import type { Texts } from '../texts.ts';

export const PIIDataProtection: Texts['PIIDataProtection'] = {
  fullInformation:
    'N’écrivez et ne joignez aucune donnée personnelle (adresse, numéro de téléphone, pièce d’identité, coordonnées bancaires…), ni la vôtre ni celle d’autrui. D’autres personnes peuvent voir ce que vous partagez ici.',
  infoShort: 'Ne partagez pas de données personnelles ici.',
  PIIData: 'Mes données personnelles',
  title: 'Protégez les données personnelles',
};
