import { AppHelper } from '../../core/AppHelper';
import { AjaxCaller } from '../../core/requests/AjaxCaller';
import { requestJson } from '../../core/requests/request';

/** One page of a converted document. */
export interface AttachmentPage {
  pageUrl: string;
  /** Pixels. */
  pageSize?: { width: number; height: number };
  [field: string]: any;
}

/** `apiUrl` is one of `DocumentAPIURL`. */
export const fetchAttachmentPages = (apiUrl: string, attachmentId: number | string) =>
  requestJson<AttachmentPage[] | null>({
    serviceUrl: AppHelper.getApiUrl(`${apiUrl}/${encodeURIComponent(attachmentId)}`),
    callType: AjaxCaller.MethodTypes.GET,
  });
