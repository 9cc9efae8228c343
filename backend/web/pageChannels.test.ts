// @vitest-environment node
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { type RunningServer, startServer } from '../server.ts';
import { readHistory } from './pageChannels.ts';

let server: RunningServer;
beforeAll(async () => {
  server = await startServer({ port: 0, test: true });
});
afterAll(() => server.close());

it('reads the whole history of a class, however many other messages came after it', async () => {
  const { fetch } = globalThis;
  vi.stubGlobal('fetch', (path: string) => fetch(server.origin + path));
  const publish = (message: number, store: 0 | 1) =>
    globalThis.fetch(`/svc/channels/publish/local/local/0/class/0/${message}?store=${store}`);
  const strokes = Array.from({ length: 230 }, (_, index) => index);
  for (const stroke of strokes) await publish(stroke, 1);
  for (let figures = 0; figures < 2000; figures += 100) {
    await Promise.all(strokes.slice(0, 100).map(() => publish(0, 0)));
  }
  expect((await readHistory('class', '0')).map(({ message }) => message)).toEqual(strokes);
});
