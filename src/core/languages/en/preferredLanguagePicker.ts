export const preferredLanguagePickerTexts = {
  message1: 'The app restarts in the new language.',
  message2: 'Learning content may stay in its original language.',
  messageTitle: 'When you change the language:',
  title: 'Choose your language',
  toolTipInformation: 'This is the language of menus and messages. You can change it at any time.',
};
