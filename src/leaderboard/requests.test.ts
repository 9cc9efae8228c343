import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { signInWith } from '../../test/signInWith';
import { getLeaderboardUsers } from './requests';

const server = fakeServer({ analyticsMicroServiceAPIUrl: 'https://analytics.test/' });

it('asks for a period, fields and skills, each value on its own', async () => {
  signInWith({});
  const onLoad = vi.fn();
  server.answer('getLeaderboardDetails', null);
  const query = {
    fromIndex: 0,
    recordCount: 20,
    fromYear: 2024,
    fromMonth: 4,
    toYear: 2024,
    toMonth: 6,
    filterDataCriteria: [{ fieldId: 4, fieldValue: '12, 13' }],
    skillIds: [7, 8],
  };
  await expect(getLeaderboardUsers(query, onLoad)).rejects.toMatchObject({
    statusText: 'The reply is empty',
  });
  expect(server.sent[0].url).toBe(
    'https://analytics.test/api/analytics/getLeaderboardDetails?offset=0&fetchCount=20&fromYear=2024&fromMonth=4' +
      '&toYear=2024&toMonth=6&searchText=&fieldId=4&fieldValue=12%2C%2013&skillIds=7&skillIds=8',
  );
  // The loading time is logged for an empty reply, too.
  expect(onLoad).toHaveBeenCalledWith(
    expect.objectContaining({ additionalData: { serviceUrl: server.sent[0].url } }),
  );
});
