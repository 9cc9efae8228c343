import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { buildSettings } from './buildSettings';
import { createRemoteLogTracker } from './remoteLog';

const server = fakeServer();

it('sends records that did not arrive after the next one, or once the connection is back', async () => {
  vi.spyOn(buildSettings, 'REMOTE_LOG_URL', 'get').mockReturnValue('https://log.test/');
  const tracker = createRemoteLogTracker();
  tracker.push({ logglyKey: 'key', tag: 'App' });
  const arrived: number[] = [];
  const receive = ({ body }: { body: { id: number } }) => {
    arrived.push(body.id);
    return {};
  };
  const push = async (...ids: number[]) => {
    const before = server.sent.length;
    for (const id of ids) tracker.push({ id });
    await vi.waitFor(() => expect(server.sent.length).toBeGreaterThanOrEqual(before + ids.length));
    await new Promise((resolve) => setTimeout(resolve));
  };

  server.refuse('inputs/key/tag/App/', 503);
  await push(1, 2);
  server.answer('inputs/key/tag/App/', receive);
  await push(3);
  await vi.waitFor(() => expect(arrived).toEqual([3, 1, 2]));

  server.isOffline = true;
  await push(...Array.from({ length: 52 }, (_, index) => index + 10));
  server.isOffline = false;
  window.dispatchEvent(new Event('online'));
  await vi.waitFor(() => expect(arrived).toHaveLength(53));
  expect(arrived[3]).toBe(12);
});
