import { PlatformHelper } from '../../core/device/PlatformHelper';
import { WebPage } from '../../ui/WebPage';
import { PlainFile } from './PlainFile';

export interface PdfViewProps {
  url: string;
}

/** Shows a PDF document. Android's web view can't, so there a button passes it to another app. */
export function PdfView({ url }: PdfViewProps) {
  if (PlatformHelper.isiOS()) return <WebPage url={url} isPdf />;
  return <PlainFile url={url} extension="pdf" />;
}
