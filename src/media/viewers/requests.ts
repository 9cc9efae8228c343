import { AppHelper } from '../../core/AppHelper';
import { readRecords } from '../../core/lib/readValues';
import { getJson } from '../../core/requests/request';

/** One page of a converted document. */
export interface AttachmentPage {
  pageUrl: string;
  /** For a video: the file's address, followed by "&" and the cookie that is needed to load it. */
  previewUrl?: string | null;
  thumbnailUrl?: string | null;
  /** In pixels. */
  pageSize?: { width: number; height: number };
}

/** `apiUrl` is one of `DocumentAPIURL`. */
export async function fetchAttachmentPages(apiUrl: string, attachmentId: number | string) {
  const reply = await getJson<AttachmentPage[] | null>(
    AppHelper.getApiUrl(`${apiUrl}/${encodeURIComponent(attachmentId)}`),
  );
  return reply && readRecords(reply);
}
