import { renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { usePausedMedia } from './usePausedMedia';

function begin(name: string) {
  const media = document.getElementById(name) ?? document.body.appendChild(document.createElement('audio'));
  media.id = name;
  const fields = {
    paused: false,
    loop: name === 'music',
    muted: name === 'silent film',
    duration: name === 'signal' ? 2 : 60,
    pause: () => Object.assign(media, { paused: true }),
    play: async () => Object.assign(media, { paused: false }),
  };
  for (const [key, value] of Object.entries(fields)) {
    Object.defineProperty(media, key, { value, writable: true, configurable: true });
  }
}

const playing = () =>
  [...document.querySelectorAll('audio')].filter(({ paused }) => !paused).map(({ id }) => id);

test.each<[string, string[][], string[]]>([
  ['nothing', [], ['music', 'voice']],
  ['its next pages', [['page 2'], ['page 3']], ['music', 'page 3']],
  ['a film and its speaker', [['film', 'speaker']], ['music', 'film', 'speaker']],
  ['a silent film before its next page', [['silent film'], ['page 2']], ['music', 'silent film', 'page 2']],
  ['a silent film', [['silent film']], ['music', 'voice', 'silent film']],
  ['a hint that has gone again', [['passing hint'], []], ['music', 'voice']],
  ['a sound that has played before', [['page 2'], ['voice']], ['music', 'voice']],
  ['a short signal', [['signal']], ['music', 'voice', 'signal']],
  ['a short signal before its next page', [['signal'], ['page 2']], ['music', 'page 2']],
])('a covered page that begins %s goes on with that at the return', (_, looks, expected) => {
  vi.useFakeTimers();
  document.body.replaceChildren();
  const view = { current: { injectJavaScript: (script: string) => new Function(script)() } as never };
  for (const name of ['music', 'voice']) begin(name);
  const { rerender } = renderHook((isPaused: boolean) => usePausedMedia(view, isPaused), {
    initialProps: true,
  });
  for (const names of looks) {
    for (const name of names) begin(name);
    vi.advanceTimersByTime(1000);
    document.getElementById('passing hint')?.remove();
  }
  expect(playing()).toEqual([]);
  rerender(false);
  expect(playing()).toEqual(expected);
  vi.useRealTimers();
});
