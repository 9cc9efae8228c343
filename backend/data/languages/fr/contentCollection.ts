import type { Texts } from '../texts.ts';

export const contentCollection: Texts['contentCollection'] = {
  collectionEmptyMessage: 'Les nouveaux contenus apparaîtront ici.',
  collectionEmptyMessageTitle: 'Cette collection est encore vide',
  filters: {
    status: 'État',
  },
  go1Info: 'Ces collections viennent d’un fournisseur externe.',
  importedCollectionTitle: 'Importées',
  importedTooltipInfo: 'Collections de fournisseurs externes',
  inHouseCollectionTitle: 'Internes',
  inHouseTooltipInfo: 'Collections composées par votre organisation',
  noLimitText: 'Sans limite de temps',
  restrictedText: 'Non disponible pour vous',
  sortKeys: {
    recency: 'Ajout récent',
    sortAtoZ: 'Nom : de A à Z',
    sortZtoA: 'Nom : de Z à A',
    trending: 'Tendances',
  },
  startedText: 'Commencé',
  title: 'Collections de contenus',
};
