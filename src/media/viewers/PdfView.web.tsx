import { useEffect, useState } from 'react';
import { files } from '../../platform/files';
import { WebPage } from '../../ui/WebPage';
import type { PdfViewProps } from './PdfView';

/** Browsers show PDF documents themselves; what the app keeps gets an address first. */
export function PdfView({ url }: PdfViewProps) {
  const isStored = /^(\/|file:)/i.test(url);
  const [address, setAddress] = useState(isStored ? '' : url);
  useEffect(() => {
    let isCurrent = true;
    const use = (found: string) => isCurrent && setAddress(found);
    if (isStored) files.displayUrl(url).then(use, () => use(url));
    else use(url);
    return () => {
      isCurrent = false;
    };
  }, [url, isStored]);
  return address ? <WebPage url={address} /> : null;
}
