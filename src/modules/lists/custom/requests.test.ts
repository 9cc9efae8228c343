import { expect, it } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { ApplicationSettingId } from '../../../core/settings/ids';
import { getCustomModuleWidgetModules, getCustomTodoModules } from './requests';

const server = fakeServer();
const sentTo = (part: string) => server.sent.find(({ url }) => url.includes(part))!;

/** Signs in somebody whose organisation has lists at these addresses; the first one is switched off. */
function signInWithLists(urls: string[], user = {}) {
  const widgets = urls.map((url, index) => [`customModulesCount${index}`, { enabled: index > 0, url }]);
  const dashboardConfig = { title: 'Learn', note: null, ...Object.fromEntries(widgets) };
  signInWith({ [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements: { dashboardConfig } } }, user);
}

it('loads pages from the configured address, and sends the token to outside addresses', async () => {
  signInWithLists(['https://lists.test/list', 'api/own-list']);
  server.answer('list', { results: [{ moduleId: 4 }], totalRecordsCount: 12 });
  const params = { season: 'autumn' };
  const page = await getCustomModuleWidgetModules({ url: 'https://lists.test/list', params }, 10);
  expect(page).toMatchObject({ items: [{ moduleId: 4 }], totalCount: 12 });
  const { body, headers } = sentTo('lists.test');
  expect(body).toEqual({ season: 'autumn', pageSize: 10, skipCount: 10, stringParameter: '' });
  expect(Object.keys(headers).map((name) => name.toLowerCase())).toContain('usertoken');

  await getCustomModuleWidgetModules({ url: 'api/own-list' }, 0);
  expect(sentTo('own-list').body).toBeFalsy();
  expect(Object.keys(sentTo('own-list').headers).map((name) => name.toLowerCase())).not.toContain(
    'usertoken',
  );
});

it('adds the configured texts to the query of a to-do list, in their order', async () => {
  signInWithLists(['https://lists.test/todo'], { userId: 5, dbPointer: 'Nord wind' });
  server.answer('todo', { pendingModules: [{ moduleId: 4, moduleType: 2 }], totalCount: 1 });
  server.refuse('getLearnerAttendanceStatus');
  const list = await getCustomTodoModules({ url: 'https://lists.test/todo', params: ['b=2', 'a=1'] });
  expect(list.items).toHaveLength(1);
  expect(list.serviceUrl).toBe('https://lists.test/todo?userId=5&dbPointer=Nord%20wind&b=2&a=1');
});

it.each(['https://stranger.test/list', 'api/team/create', ''])(
  'sends nothing to an address that the organisation has not configured: “%s”',
  async (url) => {
    signInWithLists(['https://lists.test/list']);
    const before = server.sent.length;
    await expect(getCustomModuleWidgetModules({ url }, 0)).rejects.toThrow();
    await expect(getCustomTodoModules({ url })).rejects.toThrow();
    expect(server.sent).toHaveLength(before);
  },
);
