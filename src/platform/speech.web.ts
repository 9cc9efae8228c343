import { takeTurn } from './playTurns';
import type { SpeechRecognition } from './speech';

interface BrowserRecogniser {
  lang: string;
  interimResults: boolean;
  continuous: boolean;
  onspeechstart: (() => void) | null;
  onresult:
    | ((event: { results: ArrayLike<ArrayLike<{ transcript: string }> & { isFinal: boolean }> }) => void)
    | null;
  onerror: ((event: { error: string; message: string }) => void) | null;
  onend: (() => void) | null;
  start(): void;
  stop(): void;
  abort(): void;
}

function recogniserClass(): (new () => BrowserRecogniser) | undefined {
  const { SpeechRecognition, webkitSpeechRecognition } = window as any;
  return SpeechRecognition ?? webkitSpeechRecognition;
}

export const speech: SpeechRecognition = {
  isAvailable: async () => recogniserClass() !== undefined,
  start: async (locale, listeners) => {
    const Recogniser = recogniserClass();
    if (!Recogniser) throw new Error('Speech recognition is not available');
    const recogniser = new Recogniser();
    recogniser.lang = locale;
    recogniser.interimResults = true;
    recogniser.continuous = false;
    recogniser.onspeechstart = () => listeners.onStart?.();
    recogniser.onresult = ({ results }) => {
      const last = results[results.length - 1];
      const readings = Array.from(last, ({ transcript }) => transcript);
      if (last.isFinal) listeners.onResult?.(readings);
      else listeners.onPartial?.(readings);
    };
    recogniser.onerror = ({ error, message }) => listeners.onError?.({ code: error, message });
    recogniser.onend = () => listeners.onEnd?.();
    takeTurn();
    recogniser.start();
    return { stop: () => recogniser.stop(), cancel: () => recogniser.abort() };
  },
};
