import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { type SpeechListeners, speech } from '../../platform/speech';
import { useVoiceTranscribe } from './useVoiceTranscribe';

const onResults = vi.fn();
const onError = vi.fn();
const cancel = vi.fn();

async function listen() {
  vi.clearAllMocks();
  const start = vi.spyOn(speech, 'start').mockResolvedValue({ stop: vi.fn(), cancel });
  const hook = renderHook(() => useVoiceTranscribe({ onResults, onError }));
  await act(async () => hook.result.current.start());
  return { ...hook, start, hear: () => start.mock.lastCall![1] as Required<SpeechListeners> };
}

it.each([
  ['7', 'ios', ['en-GB', 'en-US'], 0],
  ['5', 'android', ['en-GB', 'en-US'], 0],
  ['5', 'ios', ['en-GB'], 1],
  ['network', 'android', ['en-GB'], 1],
])('after failure %s on %s, has listened in %j', async (code, platform, locales, failures) => {
  vi.spyOn(PlatformHelper, 'isAndroid').mockReturnValue(platform === 'android');
  const { start, hear } = await listen();
  await act(async () => hear().onError({ code }));
  expect(start.mock.calls.map(([locale]) => locale)).toEqual(locales);
  expect(onError).toHaveBeenCalledTimes(failures);
});

it('reports an error when nothing was said or speech recognition is not available', async () => {
  const { hear, result, start } = await listen();
  hear().onEnd();
  expect(onError).toHaveBeenCalledTimes(1);
  start.mockRejectedValueOnce(new Error('No permission'));
  await act(async () => result.current.start());
  expect(onError).toHaveBeenCalledTimes(2);
});

it('cancels the speech recognition when the screen closes', async () => {
  const { hear, unmount } = await listen();
  hear().onResult(['knots', 'nuts']);
  expect(onResults.mock.calls).toEqual([['knots']]);
  await act(async () => unmount());
  expect(cancel).toHaveBeenCalledTimes(1);
  hear().onResult(['late']);
  expect(onResults).toHaveBeenCalledTimes(1);
});
