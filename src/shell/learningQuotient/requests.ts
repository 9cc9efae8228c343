import { AppHelper } from '../../core/AppHelper';
import { httpClient } from '../../core/requests/httpClient';
import { buildSettings } from '../../platform/buildSettings';

/** The signed-in person's scores, from their company's own service. */
export async function getLearningScores(): Promise<Record<string, any>[] | null> {
  const userName = encodeURIComponent(AppHelper.getAppUser().userName);
  const reply = await httpClient.request({
    url: `${buildSettings.LEARNING_QUOTIENT_URL}/advisory_api/GetAdvisoryUploadScore/${userName}`,
  });
  if (!reply.ok) throw new Error(`The scores answered ${reply.status}`);
  return reply.text ? reply.json() : null;
}
