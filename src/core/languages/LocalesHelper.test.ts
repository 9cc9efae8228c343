import { expect, test, vi } from 'vitest';
import { dayjs } from '../dates/dayjs';
import { CurrentLanguage } from './CurrentLanguage';
import { LocalesHelper } from './LocalesHelper';

test('Arabic changes the dates at once, and the layout with a single restart', () => {
  const restart = vi.spyOn(LocalesHelper, 'restartApplication').mockImplementation(() => {});
  LocalesHelper.checkRTL();
  expect([dayjs.locale(), restart.mock.calls.length]).toEqual(['en-in', 0]);

  CurrentLanguage.languageKey = 'ar';
  LocalesHelper.checkRTL();
  LocalesHelper.checkRTL();
  expect([dayjs.locale(), restart.mock.calls.length]).toEqual(['ar', 1]);
});

test('finds a text by a key that is put together at run time', () => {
  CurrentLanguage.languageKey = 'en';
  const { okayText } = CurrentLanguage.Language.common;
  expect(LocalesHelper.getText('common.okayText')).toBe(okayText);
  expect(LocalesHelper.getText('common.nothing.here')).toBe('');
});
