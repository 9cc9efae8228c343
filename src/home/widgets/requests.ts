import { AppHelper } from '../../core/AppHelper';
import { readRecords } from '../../core/lib/readValues';
import { getJson } from '../../core/requests/request';
import type { EnrolledModule } from '../dashboard/openModuleFromModuleData';

/** The user's enrolment in these modules. If the request fails, none of them counts as enrolled. */
export async function checkUserEnrollmentForModules(moduleIds: number[]): Promise<EnrolledModule[]> {
  const ids = encodeURIComponent(JSON.stringify(moduleIds));
  const reply = await getJson(
    AppHelper.getApiUrl(`api/module/checkUserEnrollmentToModules?moduleIds=${ids}`),
  ).catch(() => null);
  return readRecords<EnrolledModule>(reply);
}
