export const themeTexts = {
  darkMode: 'Dark mode',
  lightMode: 'Light mode',
};
