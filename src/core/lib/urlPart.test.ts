import { expect, it } from 'vitest';
import { urlPart } from './urlPart';

it('encodes whole emojis, and texts that were cut within one', () => {
  expect(urlPart('Safety 🦺')).toBe('Safety%20%F0%9F%A6%BA');
  expect(urlPart('Safety 🦺'.slice(0, -1))).toBe('Safety%20%EF%BF%BD');
});
