import { useEffect, useState } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readBlob } from '../../platform/files.web';
import { WebPage } from '../../ui/WebPage';
import { MediaFailure } from '../MediaFailure';
import type { PdfViewProps } from './PdfView';

/** Browsers show PDF documents themselves; what the app keeps gets an address first. */
export function PdfView({ url }: PdfViewProps) {
  const isStored = /^(\/|file:|blob:)/i.test(url);
  const [address, setAddress] = useState<string | null>(isStored ? '' : url);
  useEffect(() => {
    if (!isStored) {
      setAddress(url);
      return;
    }
    let isCurrent = true;
    let opened = '';
    const open = async () => {
      const blob = await readBlob(url);
      if (!isCurrent) return;
      // A web page that calls itself a document would run as a part of the app.
      opened = URL.createObjectURL(blob.slice(0, blob.size, 'application/pdf'));
      setAddress(opened);
    };
    open().catch(() => isCurrent && setAddress(null));
    return () => {
      isCurrent = false;
      if (opened) URL.revokeObjectURL(opened);
    };
  }, [url, isStored]);
  if (address === null)
    return <MediaFailure text={CurrentLanguage.Language.common.emptyView.sorryWeAreLost} />;
  return address ? <WebPage url={address} isPdf /> : null;
}
