import { useEffect, useState } from 'react';
import { AppHelper } from '../core/AppHelper';

/**
 * A file's address, or that of its downloaded copy if the copy is needed and exists. Returns `first` until
 * this is known. Each new `attempt` checks again, as the connection may be lost by then, and returns "" until
 * that is done.
 */
export function useOfflineUrl(address: string, first: string, attempt = 0): string {
  const [found, setFound] = useState({ url: first, attempt });
  useEffect(() => {
    let isCurrent = true;
    const use = (url: string) => isCurrent && setFound({ url, attempt });
    AppHelper.getOfflineUrl(address).then(use, () => use(address));
    return () => {
      isCurrent = false;
    };
  }, [address, attempt]);
  return found.attempt === attempt ? found.url : '';
}
