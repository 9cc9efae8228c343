import { Platform } from 'react-native';
import { beginSound } from './audioMode';

export interface SpeechFailure {
  code?: string;
  message?: string;
}

export interface SpeechListeners {
  onStart?: () => void;
  /** What was understood so far, the likeliest reading first. */
  onPartial?: (readings: string[]) => void;
  onResult?: (readings: string[]) => void;
  onEnd?: () => void;
  onError?: (failure: SpeechFailure) => void;
}

export interface SpeechSession {
  /** Ends listening; the final result still comes. */
  stop(): void;
  /** Ends listening without a result. */
  cancel(): void;
}

export interface SpeechRecognition {
  isAvailable(): Promise<boolean>;
  /** Rejects where speech cannot be recognised. */
  start(locale: string, listeners: SpeechListeners): Promise<SpeechSession>;
}

const load = async () => (await import('expo-speech-recognition')).ExpoSpeechRecognitionModule;

/** iPhones stay in the recogniser's audio mode, "measurement", in which videos are hardly heard. */
function endAudioMode(recogniser: Awaited<ReturnType<typeof load>>) {
  if (Platform.OS !== 'ios') return;
  try {
    // A live class or a recording may have set a mode of its own since.
    if (recogniser.getAudioSessionCategoryAndOptionsIOS().mode !== 'measurement') return;
    recogniser.setCategoryIOS({ category: 'playback', categoryOptions: ['mixWithOthers'], mode: 'default' });
  } catch {
    // The system may refuse it, for example during a phone call.
  }
}

/** The device's speech recognition. A failure's `code` is the system's number or, without one, a word. */
export const speech: SpeechRecognition = {
  isAvailable: async () => {
    try {
      return (await load()).isRecognitionAvailable();
    } catch {
      return false;
    }
  },
  start: async (locale, listeners) => {
    const recogniser = await load();
    if (!(await recogniser.requestPermissionsAsync()).granted) {
      throw new Error('No permission to recognise speech');
    }
    const endSound = await beginSound();
    const subscriptions = [
      recogniser.addListener('speechstart', () => listeners.onStart?.()),
      recogniser.addListener('result', ({ isFinal, results }) => {
        const readings = results.map(({ transcript }) => transcript);
        if (isFinal) listeners.onResult?.(readings);
        else listeners.onPartial?.(readings);
      }),
      recogniser.addListener('error', ({ error, code = -1, message }) =>
        listeners.onError?.({ code: code < 0 ? error : String(code), message }),
      ),
      // "end" is always the last event, even after an error.
      recogniser.addListener('end', () => {
        for (const subscription of subscriptions) subscription.remove();
        endAudioMode(recogniser);
        endSound();
        listeners.onEnd?.();
      }),
    ];
    recogniser.start({ lang: locale, interimResults: true });
    return { stop: () => recogniser.stop(), cancel: () => recogniser.abort() };
  },
};
