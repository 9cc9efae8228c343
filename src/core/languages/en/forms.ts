export const formsTexts = {
  title: 'Forms',
};
