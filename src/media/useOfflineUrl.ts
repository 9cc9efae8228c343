import { useEffect, useState } from 'react';
import { AppHelper } from '../core/AppHelper';

/** A file's address, or that of its downloaded copy if there is one. Returns `first` until that is known. */
export function useOfflineUrl(address: string, first: string): string {
  const [url, setUrl] = useState(first);
  useEffect(() => {
    let isCurrent = true;
    const use = (found: string) => isCurrent && setUrl(found);
    AppHelper.getOfflineUrl(address).then(use, () => use(address));
    return () => {
      isCurrent = false;
    };
  }, [address]);
  return url;
}
