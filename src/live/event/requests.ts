import { AppHelper } from '../../core/AppHelper';
import { readRecords } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import { getJson } from '../../core/requests/request';

/** The address of the survey at the end of a class; undefined if it has no page. */
export async function fetchSurveyUrl(moduleId: number, surveyId: number): Promise<string | undefined> {
  const path = `api/module/getZodazavuSurveyTemplate/${urlPart(moduleId)}/${urlPart(surveyId)}`;
  const [survey] = readRecords<{ previewUrl?: string }>(await getJson(AppHelper.getApiUrl(path)));
  return survey?.previewUrl;
}
