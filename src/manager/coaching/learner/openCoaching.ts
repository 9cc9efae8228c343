import { AppHelper } from '../../../core/AppHelper';
import { fireRefreshEvents } from '../../../core/events/refreshEvents';
import { isSameId } from '../../../core/lib/isSameId';
import { readList } from '../../../core/lib/readValues';
import { MethodTypes } from '../../../core/requests/AjaxCaller';
import {
  forgetOwnWrites,
  rememberOwnWrite,
  replaceOld,
  withOwnWrites,
} from '../../../core/requests/ownWrites';
import { rememberLastEnrolment } from '../../../modules/ownEnrolments';
import {
  CoachingAPIHelper,
  type CoachingModuleMapping,
  type CoachingRecord,
  type CoachingSession,
} from '../../CoachingAPIHelper';
import { enrolInModule } from '../enrolInModule';
import { orNothing } from '../orNothing';
import { hasChanged, readCoaching, rememberAcceptedCoaching } from '../readCoaching';
import { resetModule } from '../resetModule';
import { CoachingModuleProgress } from './coachingProgress';

/** A module of a coaching, with the learner's progress in `moduleInfo`. */
export interface CoachedModule extends CoachingModuleMapping {
  moduleInfo: Record<string, any>;
}

interface OpenedCoaching {
  coaching: CoachingRecord;
  modules: CoachedModule[];
  /** The coaching has to be opened again once it is in front: the learner hasn't read what the coach has changed. */
  isUnread?: boolean;
}

interface OpeningOptions {
  coachingData: CoachingSession;
  /** True to only show the coaching: nothing is accepted, enrolled or completed. */
  isFromCoachingHistory: boolean;
  /** False while another screen covers the coaching: nobody accepts what they can't read. */
  isInFront: boolean;
  coachingStatus?: CoachingModuleProgress;
  fetchCoachingList: () => void;
}

/** Marks the coaching as accepted, and perhaps as completed. */
async function save(coaching: CoachingRecord, isCompleted: boolean): Promise<CoachingRecord> {
  const saved = { ...coaching, session: { ...coaching.session, isCoachingAccepted: true, isCompleted } };
  await orNothing(CoachingAPIHelper.addCoachingToLearner(saved, MethodTypes.PUT), null);
  rememberAcceptedCoaching(saved, isCompleted);
  return saved;
}

/** Leaves the coaching open if the coach has changed it: the learner has to read and accept it again. */
async function complete(coaching: CoachingRecord) {
  const newest = await readCoaching(coaching.coachingId).catch(() => coaching);
  if (!newest.session.isCompleted && !hasChanged(newest, coaching)) await save(newest, true);
}

async function readModules({ moduleMapping }: CoachingRecord): Promise<CoachedModule[]> {
  const mapping = readList(moduleMapping);
  const ids = [...new Set(mapping.map(({ moduleId }) => moduleId))];
  if (ids.length === 0) return [];
  const [infos, descriptions] = await Promise.all([
    orNothing(CoachingAPIHelper.getModuleInfoByModuleIds(ids, AppHelper.getAppUser().userId), []),
    // Descriptions are optional: modules can be taken without them.
    CoachingAPIHelper.getModuleDescriptionByModuleIds(ids).catch(() => []),
  ]);
  const find = <Item extends { moduleId?: unknown }>(items: Item[], moduleId: number) =>
    items.find((one) => String(one.moduleId) === String(moduleId));
  return mapping.flatMap((entry) => {
    const info = find(infos, entry.moduleId);
    // The module no longer exists.
    if (!info) return [];
    const { description } = find(descriptions, entry.moduleId) ?? {};
    return { ...entry, moduleInfo: { ...info, description } };
  });
}

const placeOf = (coachingId: number) => `modules of coaching ${coachingId}`;

/**
 * Remembers that modules were reset. `before` and the next replies may still have the old progress, with
 * which the coaching would count as completed.
 */
function rememberReset(coaching: CoachingRecord, moduleIds: Set<number>, before: CoachedModule[]) {
  const old = new Map(before.map(({ moduleId, moduleInfo }) => [moduleId, moduleInfo]));
  rememberOwnWrite<CoachedModule[]>(placeOf(coaching.coachingId), (held) =>
    held.map((module) => {
      const info = moduleIds.has(module.moduleId) && old.get(module.moduleId);
      if (!info) return module;
      const notBegun = { isComplete: false, completionPercentage: 0 };
      return { ...module, moduleInfo: replaceOld({ ...module.moduleInfo }, info, notBegun) };
    }),
  );
}

/** Once the learner has completed something, progress that looks like the old one may be new. */
export const forgetReset = (coachingId: number) => forgetOwnWrites(placeOf(coachingId));

const COMPLETIONS = 'completed modules of coachings';

/**
 * Remembers that the learner has completed a module. The next replies may still show it as open, and the coaching
 * would wait for it until it is opened again.
 */
export const rememberCompletedModule = (completedId: number) =>
  rememberOwnWrite<CoachedModule[]>(COMPLETIONS, (held) =>
    held.map((module) =>
      isSameId(module.moduleId, completedId)
        ? { ...module, moduleInfo: { ...module.moduleInfo, isComplete: true } }
        : module,
    ),
  );

/** The last opening of each coaching. */
const openings = new Map<number, object>();

/**
 * Opening a coaching accepts it: its modules are reset if the coach wants that, the learner joins them, and
 * once all are complete, the coaching is, too. What fails here is tried again on the next opening.
 */
export async function openCoaching(options: OpeningOptions): Promise<OpenedCoaching> {
  const { coachingData, isFromCoachingHistory, isInFront, coachingStatus, fetchCoachingList } = options;
  const { coachingId } = coachingData;
  if (!isFromCoachingHistory) openings.set(coachingId, options);
  let coaching = await readCoaching(coachingId);
  const { isCoachingAccepted, isCompleted, resetModuleProgress } = coaching.session;
  const isReadOnly = isFromCoachingHistory || isCompleted;
  const isUnread = !isReadOnly && !isCoachingAccepted && !isInFront;
  if (isReadOnly || isUnread) {
    return { coaching, modules: withOwnWrites(COMPLETIONS, await readModules(coaching)), isUnread };
  }
  // This reply comes late: the learner may have begun or completed the modules after a newer opening.
  if (openings.get(coachingId) !== options) throw new Error('The coaching has been opened again');

  const learnerId = coachingData.coacheeUserId;
  let mapping = readList(coaching.moduleMapping);
  const isReset = !isCoachingAccepted && resetModuleProgress !== false && mapping.length > 0;
  const begun = new Set(mapping.filter(({ hasEnrolled }) => !hasEnrolled).map(({ moduleId }) => moduleId));
  // Reset only on the first opening, or the learner would lose what they have learned since.
  if (isReset) {
    await Promise.all([...begun].map((moduleId) => resetModule(moduleId, learnerId)));
    // The coach may have saved something in the meantime.
    coaching = await readCoaching(coachingId).catch(() => coaching);
    mapping = readList(coaching.moduleMapping);
  }
  // An accepted coaching isn't sent again, or it could undo what the coach is saving.
  if (!coaching.session.isCoachingAccepted || mapping.length === 0) {
    const accepted = save(coaching, mapping.length === 0);
    // After a reset, this has to succeed, or each refresh would reset the modules again.
    coaching = await (isReset ? accepted : accepted.catch(() => coaching));
  }

  const read = await readModules(coaching);
  if (isReset) rememberReset(coaching, begun, read);
  const modules = withOwnWrites(COMPLETIONS, withOwnWrites(placeOf(coaching.coachingId), read));
  if (mapping.length > 0 && modules.every(({ moduleInfo }) => moduleInfo.isComplete === true)) {
    complete(coaching).then(fetchCoachingList, () => {});
  } else if (coachingStatus === CoachingModuleProgress.NOT_STARTED) fetchCoachingList();

  const joined = new Map<number, Promise<unknown> | undefined>();
  for (const { moduleId, moduleInfo } of modules) {
    if (moduleInfo.isEnrolledAlready !== false || joined.has(moduleId)) continue;
    joined.set(moduleId, enrolInModule(moduleInfo, learnerId));
  }
  void Promise.allSettled([...joined.values()].filter(Boolean)).then((enrolments) => {
    const hasJoined = enrolments.some(({ status }) => status === 'fulfilled');
    if (hasJoined) rememberLastEnrolment();
    if (isReset || hasJoined) fireRefreshEvents('closedModule');
  });
  return { coaching, modules };
}
