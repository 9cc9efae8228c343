import { useRef } from 'react';
import type { StripHandle } from './ModuleCardStrip';

/** For the title over a strip: a press on it brings the first card back. */
export function useStrip() {
  const strip = useRef<StripHandle>(null);
  return {
    onRendered: ({ listRef }: { listRef?: StripHandle | null }) => {
      if (listRef !== undefined) strip.current = listRef;
    },
    showFirstCard: () => strip.current?.scrollToIndex({ index: 0 }),
  };
}
