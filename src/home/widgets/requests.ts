import { AppHelper } from '../../core/AppHelper';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { requestJson } from '../../core/requests/request';
import { readRecords } from '../../models/readValues';
import type { EnrolledModule } from '../dashboard/openModuleFromModuleData';

/** These modules as the person may open them now; without an answer none of them counts as enrolled. */
export async function checkUserEnrollmentForModules(moduleIds: number[]): Promise<EnrolledModule[]> {
  const ids = encodeURIComponent(JSON.stringify(moduleIds));
  const reply = await requestJson({
    serviceUrl: AppHelper.getApiUrl(`api/module/checkUserEnrollmentToModules?moduleIds=${ids}`),
    callType: MethodTypes.GET,
  }).catch(() => null);
  return readRecords<EnrolledModule>(reply);
}
