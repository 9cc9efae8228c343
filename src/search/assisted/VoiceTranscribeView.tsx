import { type Ref, useImperativeHandle } from 'react';
import { ListeningCard } from './ListeningCard';
import { useVoiceTranscribe } from './useVoiceTranscribe';

export interface VoiceTranscribeHandle {
  start(): void;
  /** Ends the recording, but still reports what was said before. */
  stop(): void;
  cancel(): void;
}

type VoiceTranscribeViewProps = Parameters<typeof useVoiceTranscribe>[0] & {
  ref?: Ref<VoiceTranscribeHandle>;
};

/** Starts and stops the speech recognition through `ref`, and shows that it is listening. */
export function VoiceTranscribeView({ ref, ...callbacks }: VoiceTranscribeViewProps) {
  const voice = useVoiceTranscribe(callbacks);
  useImperativeHandle(ref, () => voice);
  return <ListeningCard />;
}
