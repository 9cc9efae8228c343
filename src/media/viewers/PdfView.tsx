import { PlatformHelper } from '../../core/device/PlatformHelper';
import { WebPage } from '../../ui/WebPage';
import { PlainFile } from './PlainFile';

export interface PdfViewProps {
  url: string;
  attachmentId?: number | string;
}

/** A PDF document as it is. The web view of Android shows none: there another app does. */
export function PdfView({ url, attachmentId }: PdfViewProps) {
  if (PlatformHelper.isiOS()) return <WebPage url={url} />;
  return <PlainFile url={url} extension="pdf" attachmentId={attachmentId} />;
}
