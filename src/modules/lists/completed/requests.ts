import { AppHelper } from '../../../core/AppHelper';
import { readRecords } from '../../../core/lib/readValues';
import { getJson } from '../../../core/requests/request';
import { LiveClassHelper } from '../../../live/LiveClassHelper';
import { LearnerModule, type LearnerModuleRecord } from '../../../models/module/LearnerModule';
import { getAllProviders } from '../../../models/module/requests';
import { ApiHelper } from '../../../shell/links/ApiHelper';

const timeOf = ({ completedOn }: LearnerModule) => completedOn?.getTime() ?? Number.NEGATIVE_INFINITY;

/** The newest first; modules without a date come last. */
export const sortModules = (modules: LearnerModule[]): LearnerModule[] =>
  [...modules].sort((first, second) => {
    const [earlier, later] = [timeOf(first), timeOf(second)];
    return earlier === later ? 0 : later > earlier ? 1 : -1;
  });

/** Loads the modules that the learner has completed, in a period or ever. */
export async function fetchMyCompletedModules(
  fromTimePeriod?: string,
  toTimePeriod?: string,
): Promise<LearnerModule[]> {
  const period = ApiHelper.buildTimePeriodQueryString(fromTimePeriod, toTimePeriod);
  const [reply] = await Promise.all([
    getJson(AppHelper.getApiUrl(`api/module/getCompletedModulesDetail${period}`)),
    getAllProviders().catch(() => []),
  ]);
  const modules = readRecords<LearnerModuleRecord>(reply).map((record) => new LearnerModule(record));
  await LiveClassHelper.fetchLiveSessionDetails(modules.filter((module) => module.isLiveModule()));
  return sortModules(modules);
}
