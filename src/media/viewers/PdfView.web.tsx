import { useEffect, useState } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readBlob } from '../../platform/files.web';
import { isComputer } from '../../platform/isComputer';
import { LoadingMask } from '../../ui/LoadingMask';
import { MediaFailure } from '../../ui/MediaFailure';
import { openLink } from '../../ui/openLink';
import { WebPage } from '../../ui/WebPage';
import type { PdfViewProps } from './PdfView';
import { PlainFile } from './PlainFile';

async function fetchBlob(url: string, signal: AbortSignal): Promise<Blob> {
  // Many file stores send a file without leave for other origins, and a browser may have kept that.
  const reply = await fetch(url, { cache: 'no-cache', signal });
  if (!reply.ok) throw new Error(`The document could not be fetched: ${reply.status}`);
  return reply.blob();
}

const isStoredFile = (url: string) => /^(\/|file:|blob:)/i.test(url);

/** Browsers show PDF documents themselves, once it is certain that they are some. */
function FramedPdf({ url }: PdfViewProps) {
  const isStored = isStoredFile(url);
  const [address, setAddress] = useState<string | null>('');
  useEffect(() => {
    const calledOff = new AbortController();
    let opened = '';
    const open = async () => {
      const blob = await (isStored ? readBlob(url) : fetchBlob(url, calledOff.signal));
      if (calledOff.signal.aborted) return;
      // A web page that calls itself a document would run as a part of the app.
      opened = URL.createObjectURL(blob.slice(0, blob.size, 'application/pdf'));
      setAddress(opened);
    };
    setAddress('');
    open().catch(() => calledOff.signal.aborted || setAddress(null));
    return () => {
      calledOff.abort();
      if (opened) URL.revokeObjectURL(opened);
    };
  }, [url, isStored]);
  const { common } = CurrentLanguage.Language;
  if (address) return <WebPage url={address} isPdf />;
  if (address === '') return <LoadingMask text={common.fetchingView.loadingInProgress} />;
  if (isStored) return <MediaFailure text={common.emptyView.sorryWeAreLost} />;
  // Some stores let no script read their files.
  return <PlainFile url={url} extension="pdf" onOpen={() => void openLink(url)} />;
}

/** Phones and tablets draw no more than its first page within another page. */
export function PdfView({ url }: PdfViewProps) {
  if (isComputer()) return <FramedPdf url={url} />;
  const open = isStoredFile(url) ? undefined : () => void openLink(url);
  return <PlainFile url={url} extension="pdf" onOpen={open} />;
}
