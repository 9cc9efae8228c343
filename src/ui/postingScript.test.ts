import { afterEach, expect, it, vi } from 'vitest';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { postingScript } from './postingScript';

afterEach(() => {
  vi.restoreAllMocks();
});

it.each([
  [true, 'document', 'back', 1],
  [true, 'window', 'back', 1],
  [true, 'both', 'back', 1],
  [true, 'window', { type: 'back' }, 1],
  [false, 'window', 'back', 1],
  [false, 'document', 'back', 0],
])('on Android %s, a page that listens at %s receives %j %s times', (isAndroid, place, data, times) => {
  vi.spyOn(PlatformHelper, 'isAndroidApp').mockReturnValue(isAndroid);
  const heard: unknown[] = [];
  const hear = (event: Event) => heard.push((event as MessageEvent).data);
  const document = new EventTarget();
  const window = Object.assign(new EventTarget(), {
    location: { origin: 'https://x.org' },
    postMessage: (message: unknown) => window.dispatchEvent(new MessageEvent('message', { data: message })),
  });
  if (place !== 'window') document.addEventListener('message', hear);
  if (place !== 'document') window.addEventListener('message', hear);
  const run = (origin: string) =>
    new Function('window', 'document', postingScript(data, origin))(window, document);
  run('https://x.org');
  run('https://evil.org');
  expect(heard).toEqual(times ? [data] : []);
});

it('a library that receives a text first takes it from no page', async () => {
  vi.spyOn(PlatformHelper, 'isAndroidApp').mockReturnValue(true);
  const heard: string[] = [];
  const hearAs = (name: string) => (event: MessageEvent) =>
    event.data && heard.push(`${name}: ${event.data}`);
  const listeners = [hearAs('library'), hearAs('page')];
  window.addEventListener('message', listeners[0], true);
  window.addEventListener('message', listeners[1]);
  new Function(postingScript('back', '*'))();
  await vi.waitFor(() => expect(heard).toEqual(['library: back', 'page: back']));
  window.removeEventListener('message', listeners[0], true);
  window.removeEventListener('message', listeners[1]);
});
