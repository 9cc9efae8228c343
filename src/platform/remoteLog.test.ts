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

it('sends the same error only once a minute', async () => {
  vi.spyOn(buildSettings, 'REMOTE_LOG_URL', 'get').mockReturnValue('https://log.test/');
  const now = vi.spyOn(performance, 'now').mockReturnValue(0);
  const tracker = createRemoteLogTracker();
  tracker.push({ logglyKey: 'key', tag: 'App' });
  server.answer('', {});
  const failure = (logSender: string, exceptionMessage: string, stacktrace = '') => ({
    logSender,
    exception: { exceptionMessage, stacktrace },
  });
  const records = [
    failure('Quiz', '500'),
    failure('Calendar', '500'),
    failure('Quiz', '503'),
    failure('Quiz', '500', 'at f'),
    { logSender: 'Quiz', logText: 'Loaded' },
  ];
  const pushAll = () => {
    server.sent.length = 0;
    for (const record of records) tracker.push(record);
    return server.sent.map(({ body }) => body);
  };
  expect(pushAll()).toEqual(records);
  now.mockReturnValue(59_000);
  expect(pushAll()).toEqual(records.slice(-1));
  now.mockReturnValue(60_000);
  expect(pushAll()).toEqual(records);
});
