import { AppHelper } from '../../core/AppHelper';
import { parseJson } from '../../core/lib/parseJson';
import { urlPart } from '../../core/lib/urlPart';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { requestText } from '../../core/requests/request';
import { showFailure } from '../../core/showFailure';
import { noticeIfSlow } from '../../ui/dialogs/noticeIfSlow';
import { openOutside } from '../../ui/openOutside';

/** Opens the meeting of a live session that takes place on another platform. */
export async function onLaunchExternalURL(moduleId: number | string): Promise<void> {
  let reply: string;
  try {
    reply = await noticeIfSlow(
      requestText({
        serviceUrl: AppHelper.getApiUrl(`api/livemodule/getZoomJoinUrl/${urlPart(moduleId)}`),
        callType: MethodTypes.GET,
      }),
    );
  } catch {
    showFailure('Failed, launching URL externally');
    return;
  }
  const url = parseJson(reply)?.url;
  if (!url) showFailure('URL not available');
  else if (!(await openOutside(url))) showFailure('Failed, launching URL externally');
}
