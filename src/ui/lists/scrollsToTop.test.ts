import { afterEach, expect, it } from 'vitest';
import { deviceInfo } from '../../platform/device';
import { scrollsToTop } from './scrollsToTop';

const before = { ...deviceInfo };
afterEach(() => void Object.assign(deviceInfo, before));

it.each([
  ['an iPhone', { version: '26.4.1' }, true],
  ['an iPhone', { version: '27.0' }, false],
  ['an iPad', { version: '18.6', isPad: true }, true],
  ['an iPad', { version: '26.0', isPad: true }, false],
  ['an Android phone', { version: 37, platform: 'android' }, true],
  ['a browser', { version: '27.0', isBrowser: true }, true],
])('on %s with %j, a tap on the status bar scrolls to the top: %s', (_, device, isOn) => {
  Object.assign(deviceInfo, { platform: 'ios', isBrowser: false }, device);
  expect(scrollsToTop()).toBe(isOn);
});
