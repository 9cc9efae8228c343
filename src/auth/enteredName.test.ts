import { expect, it } from 'vitest';
import { enteredName } from './enteredName';

it.each([
  ['\u202amila\u202c\u00a0', 'mila'],
  ['\u200f٠٤٧١١ ', '04711'],
  ['علی٧', 'علی٧'],
  ['علی\u200cرضا', 'علی\u200cرضا'],
])('sends %j as %j', (text, name) => expect(enteredName(text)).toBe(name));
