import { useEffect, useRef } from 'react';

/** For replies and timers that may end after their component has gone: `current` is false then. */
export function useIsMounted() {
  const isMounted = useRef(true);
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);
  return isMounted;
}
