import { PlatformHelper } from '../../core/device/PlatformHelper';
import { useSpeech } from './useSpeech';

/** Code 7 means that nothing was understood. On Android, 5 means that the recogniser was not ready. */
const isWorthAnotherTry = (code: string | undefined) =>
  code === '7' || (code === '5' && PlatformHelper.isAndroid());

/** Turns speech into text. If nothing was understood, it listens again. */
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
