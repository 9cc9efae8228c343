export const helmetAdherenceTexts = {
  fetchingProvider: 'Fetching Provider details',
  redirecting: 'Redirecting to Helmet Adherence Provider...',
  title: 'Helmet adherence',
};
