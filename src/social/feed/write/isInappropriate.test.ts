import { afterEach, expect, it } from 'vitest';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { isInappropriate } from './isInappropriate';

it.each([
  ['What an ASSHOLE!', true],
  ['Holy shit, you bastards.', true],
  ['A trap for drug smugglers.', false],
  ['The rigger checks the flange, for everybody’s welfare.', false],
  ['Pass the classic assessment in Scunthorpe.', false],
  ['Strip the cable, then screw the plate on.', false],
  ['Thank you, Willie, Ms. Tang, Mr. Ho, Usama and Pak Haji!', false],
  ['Yank the cable, mind the nip point, read the dipstick, plug in the reefer containers.', false],
  ['The kaffir lime leaves go into the white trash bag.', false],
  ['Mark it with the prick punch, says Ms. Quashie.', false],
  ['Two finger pricks. A stupid question? Stupid question!', false],
  ['You kaffir!', true],
  ['A stupid question, you moron.', true],
  ['They are white trash.', true],
])('judges whole words: %s', (text, isHurtful) => {
  expect(isInappropriate(text)).toBe(isHurtful);
});

afterEach(() => {
  CurrentLanguage.languageKey = 'en';
});
it.each([
  ['en', 'Il y en a dix, à plus tard. Je teste la machine.', false],
  ['en', 'You retard', true],
  ['en-in', 'Meet in the workshop-cum-office.', false],
  ['fr-ca', 'Le bateau est en retard.', false],
  ['fr', 'Quel asshole !', true],
  ['es', 'El cable negro va a la izquierda.', false],
  ['it', 'Ho finito il corso.', false],
])('knows the everyday words of the language "%s": %s', (key, text, isHurtful) => {
  CurrentLanguage.languageKey = key;
  expect(isInappropriate(text)).toBe(isHurtful);
});
