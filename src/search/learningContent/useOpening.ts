import { useState } from 'react';
import { useIsMounted } from '../../ui/useIsMounted';

/** For items that load before they open. While `isOpening` is true, ignore presses and show a spinner. */
export function useOpening(open: () => unknown) {
  const [isOpening, setOpening] = useState(false);
  const isMounted = useIsMounted();
  const press = async () => {
    setOpening(true);
    try {
      await open();
    } finally {
      if (isMounted.current) setOpening(false);
    }
  };
  return { isOpening, press };
}
