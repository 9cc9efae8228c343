import type { Texts } from '../texts.ts';

export const preferredLanguagePicker: Texts['preferredLanguagePicker'] = {
  message1: 'L’application redémarre dans la nouvelle langue.',
  message2: 'Les contenus de formation peuvent rester dans leur langue d’origine.',
  messageTitle: 'Quand vous changez de langue :',
  title: 'Choisissez votre langue',
  toolTipInformation: 'C’est la langue des menus et des messages. Vous pouvez la changer à tout moment.',
};
