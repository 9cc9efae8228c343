import { afterEach, expect, it, vi } from 'vitest';
import { MicroServiceUtil } from '../../../core/services/MicroServiceUtil';
import { getCacheLifetimeText } from './getCacheLifetimeText';
import { _getDateRangeFromValue, _getQuarterOptionsForRadio } from './learningPeriods';

afterEach(() => {
  vi.unstubAllEnvs();
  vi.useRealTimers();
});

it.each([
  ['2025-02-15T10:00:00Z', ['Q1-2025', 'Q4-2024', 'Q3-2024', 'Q2-2024'], 'Jan 2025 to date'],
  ['2025-11-20T10:00:00Z', ['Q4-2025', 'Q3-2025', 'Q2-2025', 'Q1-2025'], 'Oct 2025 to date'],
])('offers all time and the last four quarters on %s', (now, quarters, newest) => {
  vi.useFakeTimers({ now: new Date(now) });
  const options = _getQuarterOptionsForRadio();
  expect(options.map(({ value }) => value)).toEqual(['lifetime', ...quarters]);
  expect(options[1].label).toBe(newest);
});

it('reads a quarter as the time from its start to the end of today', () => {
  vi.useFakeTimers({ now: new Date('2025-02-15T10:00:00Z') });
  expect(_getDateRangeFromValue('Q4-2024')).toEqual({
    fromTimePeriod: '2024-10-01T00:00:00.000Z',
    toTimePeriod: '2025-02-15T23:59:59.999Z',
  });
  for (const value of ['lifetime', '', undefined, 'Q9-24']) {
    expect(_getDateRangeFromValue(value)).toEqual({ fromTimePeriod: '', toTimePeriod: '' });
  }
});

it('never ends a quarter before it starts, even while the UTC date is still the day before', () => {
  vi.stubEnv('TZ', 'Asia/Kolkata');
  vi.useFakeTimers({ now: new Date('2026-04-01T02:00:00') });
  expect(_getDateRangeFromValue(_getQuarterOptionsForRadio()[1].value)).toEqual({
    fromTimePeriod: '2026-04-01T00:00:00.000Z',
    toTimePeriod: '2026-04-01T23:59:59.999Z',
  });
});

it.each([
  [3600, '1 hour'],
  [5400, '1 hour 30 minutes'],
  [86_400, '1 day'],
  [undefined, ''],
])('says how long %s seconds are', (ttlForApiResponseCaching, text) => {
  MicroServiceUtil.setMicroServiceApis({ ttlForApiResponseCaching });
  expect(getCacheLifetimeText()).toBe(text);
});
