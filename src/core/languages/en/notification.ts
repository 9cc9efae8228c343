export const notificationTexts = {
  alert: {
    clearAllNotification: 'Do you want to delete all your notifications?',
    deleteMessage: 'Do you want to delete this notification?',
    moduleUnEnrolledMessage: 'You’re no longer enrolled in %moduleName%.',
  },
  approvedText: 'Approved',
  batchDeletedMessage: 'Your {term_batch_1} for %moduleName% has been canceled.',
  clearAll: 'Clear all',
  declinedText: 'Declined',
  emptyDescription: 'News about your learning will show up here.',
  emptyTitle: 'You’re all caught up',
  notificationWithCount: 'Notifications (%count%)',
  reporteeText: 'Reportee',
  title: 'Notifications',
};
