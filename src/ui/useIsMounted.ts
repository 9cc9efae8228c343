import { useEffect, useRef } from 'react';

/** For what ends later than the component may: its `current` is false once the component has gone. */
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
