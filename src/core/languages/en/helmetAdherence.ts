export const helmetAdherenceTexts = {
  title: 'Helmet adherence',
};
