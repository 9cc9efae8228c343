export const contestTexts = {
  title: 'Contests',
};
