import { useState } from 'react';
import { useIsMounted } from '../../ui/useIsMounted';

/** For what has to be fetched before it opens: meanwhile a press is taken once, and can be seen. */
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
