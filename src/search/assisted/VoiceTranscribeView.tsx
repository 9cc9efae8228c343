import { type Ref, useImperativeHandle } from 'react';
import { ListeningCard } from './ListeningCard';
import { useVoiceTranscribe } from './useVoiceTranscribe';

export interface VoiceTranscribeHandle {
  start(): void;
  /** What was said so far still counts. */
  stop(): void;
  cancel(): void;
}

type VoiceTranscribeViewProps = Parameters<typeof useVoiceTranscribe>[0] & {
  ref?: Ref<VoiceTranscribeHandle>;
};

/** Listens, and shows it. */
export function VoiceTranscribeView({ ref, ...callbacks }: VoiceTranscribeViewProps) {
  const voice = useVoiceTranscribe(callbacks);
  useImperativeHandle(ref, () => voice);
  return <ListeningCard />;
}
