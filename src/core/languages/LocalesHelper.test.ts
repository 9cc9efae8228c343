import { expect, test, vi } from 'vitest';
import { dayjs } from '../dates/dayjs';
import { CurrentLanguage } from './CurrentLanguage';
import { LocalesHelper } from './LocalesHelper';

test('Arabic turns the layout with one restart, and dates at once', () => {
  const restart = vi.spyOn(LocalesHelper, 'restartApplication').mockImplementation(() => {});
  LocalesHelper.checkRTL();
  expect([dayjs.locale(), restart.mock.calls.length]).toEqual(['en-in', 0]);

  CurrentLanguage.languageKey = 'ar';
  LocalesHelper.checkRTL();
  LocalesHelper.checkRTL();
  expect([dayjs.locale(), restart.mock.calls.length]).toEqual(['ar', 1]);
});

test('a text is found by a key made at run time', () => {
  CurrentLanguage.languageKey = 'en';
  const { okayText } = CurrentLanguage.Language.common;
  expect(LocalesHelper.getText('common.okayText')).toBe(okayText);
  expect(LocalesHelper.getText('common.nothing.here')).toBe('');
});
