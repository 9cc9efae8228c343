import { useEffect, useRef } from 'react';
import { Keyboard } from 'react-native';
import { type SpeechFailure, type SpeechSession, speech } from '../../platform/speech';

interface SpeechCallbacks {
  /** The likeliest reading so far. */
  onPartialResults?: (text: string) => void;
  /** A device may correct itself: the last one counts. */
  onResults?: (text: string) => void;
  /** Nothing was understood, or nobody listens. */
  onError?: (failure: SpeechFailure) => void;
}

/** Listens while its component is shown; each start takes the place of the one before. */
export function useSpeech(callbacks: SpeechCallbacks) {
  const newest = useRef(callbacks);
  useEffect(() => {
    newest.current = callbacks;
  });
  const session = useRef<Promise<SpeechSession> | null>(null);

  const end = (how: 'stop' | 'cancel') => {
    session.current?.then((started) => started[how]()).catch(() => undefined);
  };
  const cancel = () => {
    end('cancel');
    session.current = null;
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: when the component goes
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
        newest.current.onError?.(failure);
      });
    own = speech.start(locale, {
      onPartial: ([text = '']) => whileOwn(() => newest.current.onPartialResults?.(text)),
      onResult: ([text = '']) =>
        whileOwn(() => {
          hasResult = true;
          newest.current.onResults?.(text);
        }),
      onError: fail,
      // Some devices end without a word about why.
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
