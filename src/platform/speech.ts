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

/** No recogniser for phones is part of this build. */
export const speech: SpeechRecognition = {
  isAvailable: async () => false,
  start: async () => {
    throw new Error('Speech recognition is not available');
  },
};
