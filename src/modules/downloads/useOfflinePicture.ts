import { useEffect, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';

/** The address of a module's picture, or of its downloaded copy; undefined until it has been looked up. */
export function useOfflinePicture(moduleImageUrl: string): string | undefined {
  const [found, setFound] = useState<{ of: string; url: string }>();
  useEffect(() => {
    if (!moduleImageUrl) return;
    let isMounted = true;
    const show = (url: string) => isMounted && setFound({ of: moduleImageUrl, url });
    AppHelper.getOfflineUrl(SimpleFileHelper.getPosterImageUrl(moduleImageUrl)).then(show, () => show(''));
    return () => {
      isMounted = false;
    };
  }, [moduleImageUrl]);
  if (!moduleImageUrl) return '';
  return found?.of === moduleImageUrl ? found.url : undefined;
}
