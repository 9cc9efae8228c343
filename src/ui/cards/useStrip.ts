import { useRef } from 'react';
import type { StripHandle } from './CardStrip';

/** Connects a strip with the title above it: a press on the title scrolls back to the first card. */
export function useStrip() {
  const strip = useRef<StripHandle>(null);
  return {
    onRendered: ({ listRef }: { listRef?: StripHandle | null }) => {
      if (listRef !== undefined) strip.current = listRef;
    },
    showFirstCard: () => strip.current?.scrollToIndex({ index: 0 }),
  };
}
