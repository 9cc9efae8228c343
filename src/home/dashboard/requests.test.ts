import { beforeEach, expect, it } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { fetchWidgetValue, getBenchScorecardAvailability } from './requests';

const server = fakeServer({
  analyticsDotNet5MicroServiceAPIUrl: 'https://analytics.test/',
  korvalFunctionsAPIUrl: 'https://functions.test/',
});

beforeEach(() => signInWith({}, { userId: 7 }));

it('loads one statistic, and bypasses the server’s cache on request', async () => {
  server.answer('', '12');
  expect(await fetchWidgetValue('getUserRankForLearner', 'currentUserRank')).toEqual({ currentUserRank: 12 });
  expect(server.sent[0].url).toBe(
    'https://analytics.test/api/analytics/getUserRankForLearner?ignoreCache=false',
  );
  expect(server.sent[0].headers).not.toHaveProperty('Korval-Cache-Control');

  server.answer('', '{"completionRatio":4}');
  const period = { fromTimePeriod: '2025-01-01T00:00:00.000Z', toTimePeriod: '' };
  expect(await fetchWidgetValue('all', undefined, period, true)).toEqual({ completionRatio: 4 });
  expect(server.sent[1].url.split('?')[1]).toBe(
    'fromTimePeriod=2025-01-01T00%3A00%3A00.000Z&toTimePeriod=&ignoreCache=true',
  );
  expect(server.sent[1].headers['Korval-Cache-Control']).toBe('ignore-cache');
});

it.each(['', 'null'])('counts the reply %j as failed', async (body) => {
  server.answer('', body);
  await expect(fetchWidgetValue('all')).rejects.toBeTruthy();
  await expect(getBenchScorecardAvailability()).rejects.toBeTruthy();
});
