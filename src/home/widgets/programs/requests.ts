import { AppHelper } from '../../../core/AppHelper';
import { readRecords, withNumbers } from '../../../core/lib/readValues';
import { getJson } from '../../../core/requests/request';
import { logFailure } from '../../../models/logFailure';
import type { SkillScore } from './arrangePrograms';
import { Program, type ProgramRecord } from './Program';

/** Null when the request fails: the programs are then shown without scores. */
export async function fetchSkillScores(): Promise<SkillScore[] | null> {
  try {
    const reply = await getJson<SkillScore[] | null>(
      AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.SKILL_LEARNING, 'api/skillScores'),
    );
    return reply && readRecords(reply).map((score) => withNumbers(score, ['skillScore']));
  } catch (failure) {
    logFailure('ProgramListView', failure);
    return null;
  }
}

export function getProgramsUrl(): string {
  const { LEARNER, STUDENT } = AppHelper.UserContexts;
  const context = AppHelper.getAppUser().isK12Segment() ? STUDENT : LEARNER;
  return AppHelper.getApiUrl(Program.getProgramsMethodName(context)!);
}

export async function fetchPrograms(serviceUrl: string): Promise<ProgramRecord[]> {
  const { userName } = AppHelper.getAppUser();
  return readRecords(await getJson(serviceUrl, { userName }));
}
