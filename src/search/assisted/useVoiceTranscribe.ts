import { PlatformHelper } from '../../core/device/PlatformHelper';
import { useSpeech } from './useSpeech';

/** Android's word for a client that was not ready, and everybody's for nothing understood. */
const isWorthAnotherTry = (code: string | undefined) =>
  code === '7' || (code === '5' && PlatformHelper.isAndroid());

/** Turns speech into text; where nothing was understood it listens on. */
export function useVoiceTranscribe(callbacks: Parameters<typeof useSpeech>[0]) {
  const { start, stop, cancel } = useSpeech({
    ...callbacks,
    onError: (failure) => {
      if (isWorthAnotherTry(failure.code)) start('en-US');
      else callbacks.onError?.(failure);
    },
  });
  return { start: () => start('en-GB'), stop, cancel };
}
