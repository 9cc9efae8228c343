import { useEffect, useRef } from 'react';
import { Keyboard } from 'react-native';
import { type SpeechFailure, type SpeechSession, speech } from '../../platform/speech';
import { useLatest } from '../../ui/useLatest';

interface SpeechCallbacks {
  /** Called while the person speaks, with the most likely text so far. */
  onPartialResults?: (text: string) => void;
  /** May be called several times: some devices correct their result. The last one counts. */
  onResults?: (text: string) => void;
  /** Nothing was understood, or the speech recognition is not available. */
  onError?: (failure: SpeechFailure) => void;
}

/** Speech recognition that ends with its component. Starting it again cancels the run before. */
export function useSpeech(callbacks: SpeechCallbacks) {
  const latest = useLatest(callbacks);
  const session = useRef<Promise<SpeechSession> | null>(null);

  const end = (how: 'stop' | 'cancel') => {
    session.current?.then((started) => started[how]()).catch(() => undefined);
  };
  const cancel = () => {
    end('cancel');
    session.current = null;
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: only on unmount
  useEffect(() => cancel, []);

  const start = (locale: string) => {
    cancel();
    Keyboard.dismiss();
    let own: Promise<SpeechSession> | null = null;
    let hasResult = false;
    const whileOwn = (tell: () => void) => {
      if (session.current === own) tell();
    };
    const fail = (failure: SpeechFailure) =>
      whileOwn(() => {
        session.current = null;
        latest.current.onError?.(failure);
      });
    own = speech.start(locale, {
      onPartial: ([text = '']) => whileOwn(() => latest.current.onPartialResults?.(text)),
      onResult: ([text = '']) =>
        whileOwn(() => {
          hasResult = true;
          latest.current.onResults?.(text);
        }),
      onError: fail,
      // Some devices end without a result or an error.
      onEnd: () => !hasResult && fail({}),
    });
    session.current = own;
    own.catch(() => fail({}));
  };

  return {
    start,
    stop: () => {
      Keyboard.dismiss();
      end('stop');
    },
    cancel,
  };
}
