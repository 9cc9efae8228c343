import { useEffect, useState } from 'react';
import { AppHelper } from '../core/AppHelper';

/** Where a file is read from: the device's own copy when there is one. Until that is known it is `first`. */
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
