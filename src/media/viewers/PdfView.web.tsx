import { useEffect, useState } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fetchFile } from '../../platform/downloads.web';
import { readBlob } from '../../platform/files.web';
import { isComputer } from '../../platform/isComputer';
import { LoadingMask } from '../../ui/LoadingMask';
import { MediaFailure } from '../../ui/MediaFailure';
import { openLink } from '../../ui/openLink';
import { WebPage } from '../../ui/WebPage';
import type { PdfViewProps } from './PdfView';
import { PlainFile } from './PlainFile';

async function fetchBlob(url: string, signal: AbortSignal): Promise<Blob> {
  const { response, file } = await fetchFile({ url, signal });
  if (!file) throw new Error(`The document could not be fetched: ${response.status}`);
  return file;
}

const isStoredFile = (url: string) => /^(\/|file:|blob:)/i.test(url);

/** Loads a PDF document and shows it in the browser's own PDF viewer. */
function FramedPdf({ url }: PdfViewProps) {
  const isStored = isStoredFile(url);
  const [address, setAddress] = useState<string | null>('');
  useEffect(() => {
    const calledOff = new AbortController();
    let opened = '';
    const open = async () => {
      const blob = await (isStored ? readBlob(url) : fetchBlob(url, calledOff.signal));
      if (calledOff.signal.aborted) return;
      // Always open the file as a PDF: a web page in it would run with the rights of the app.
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
  // Some servers forbid scripts to fetch their files, but a link still opens them.
  return <PlainFile url={url} extension="pdf" onOpen={() => void openLink(url)} />;
}

/** Browsers on phones and tablets show only the first page of a PDF in a frame: open it on its own there. */
export function PdfView({ url }: PdfViewProps) {
  if (isComputer()) return <FramedPdf url={url} />;
  const open = isStoredFile(url) ? undefined : () => void openLink(url);
  return <PlainFile url={url} extension="pdf" onOpen={open} />;
}
