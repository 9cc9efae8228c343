import { readList } from '../../../core/lib/readValues';
import { isFault, isNo } from '../../../core/requests/failures';
import { CoachingAPIHelper, type CoachingModuleMapping, type CoachingRecord } from '../../CoachingAPIHelper';
import { type PickedModule, toPickedModule } from '../modules/pickedModules';
import { orNothing } from '../orNothing';
import { readCoaching } from '../readCoaching';

interface CoachingQuery {
  /** 0 for a new coaching. */
  coachingId: number;
  metricIds: number[];
  mappingId?: number;
  learnerId: number;
  isNewSearchEnabled: boolean;
}

/** What the form for a coaching starts with. */
export interface LoadedCoaching {
  saved: CoachingRecord | null;
  /** The modules that the coach had added to the saved coaching. */
  trainerAddedCoachingSets: PickedModule[];
  moduleMapping: CoachingModuleMapping[];
  primaryCoachingSets: PickedModule[];
}

async function readModules(moduleIds: number[], learnerId: number, isNewSearchEnabled: boolean) {
  const ids = [...new Set(moduleIds)];
  if (ids.length === 0) return [];
  const infos = await orNothing(CoachingAPIHelper.getModuleInfoByModuleIds(ids, learnerId), []);
  return infos.map((info) => toPickedModule(info, isNewSearchEnabled));
}

async function readSaved({ coachingId, learnerId, isNewSearchEnabled }: CoachingQuery) {
  if (!(coachingId > 0)) return { saved: null, trainerAddedCoachingSets: [] };
  const saved = await readCoaching(coachingId);
  const added = readList(saved.moduleMapping).filter(({ metricId }) => metricId == null);
  const ids = added.map(({ moduleId }) => moduleId);
  return { saved, trainerAddedCoachingSets: await readModules(ids, learnerId, isNewSearchEnabled) };
}

/** If a metric's modules are refused, the coach continues without them. Other failures can be retried. */
const noneIfAnswered = (failure: unknown): [] => {
  if (isFault(failure) || isNo(failure)) return [];
  throw failure;
};

const modulesOfMetric = (metricId: number, mappingId: number) =>
  orNothing(CoachingAPIHelper.getModuleIdsFromCoachingSets([metricId], mappingId), []).catch(noneIfAnswered);

async function readCoachingSets({ coachingId, metricIds, mappingId = 0, learnerId }: CoachingQuery) {
  const sets = await Promise.all(metricIds.map((metricId) => modulesOfMetric(metricId, mappingId)));
  const moduleMapping = sets.flatMap((moduleIds, index) =>
    moduleIds.map((moduleId) => ({
      coachingId,
      skillId: null,
      moduleId,
      metricId: metricIds[index],
      metricName: null,
    })),
  );
  return {
    moduleMapping,
    primaryCoachingSets: await readModules(sets.flat(), learnerId, false).catch(noneIfAnswered),
  };
}

/** The saved coaching, if there is one, and the modules that belong to the metrics. */
export async function loadCoaching(query: CoachingQuery): Promise<LoadedCoaching> {
  const [saved, sets] = await Promise.all([readSaved(query), readCoachingSets(query)]);
  return { ...saved, ...sets };
}
