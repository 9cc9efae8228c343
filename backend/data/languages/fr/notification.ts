import type { Texts } from '../texts.ts';

export const notification: Texts['notification'] = {
  alert: {
    clearAllNotification: 'Voulez-vous supprimer toutes vos notifications ?',
    deleteMessage: 'Voulez-vous supprimer cette notification ?',
    moduleUnEnrolledMessage: 'Votre inscription à %moduleName% est annulée.',
  },
  approvedText: 'Approuvée',
  batchDeletedMessage: 'Votre {term_batch_1} pour %moduleName% est annulé.',
  clearAll: 'Tout effacer',
  declinedText: 'Refusée',
  emptyDescription: 'Les nouvelles de vos formations apparaîtront ici.',
  emptyTitle: 'Vous êtes à jour',
  notificationWithCount: 'Notifications (%count%)',
  reporteeText: 'Collaborateur',
  title: 'Notifications',
};
