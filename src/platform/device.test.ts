import { expect, it } from 'vitest';
import { deviceInfo } from './device';

it('answers as Android in a browser', () => {
  expect(deviceInfo).toMatchObject({ platform: 'android', isBrowser: true, applicationName: 'Korval' });
});
