import { readRecords, withNumbers } from '../../core/lib/readValues';
import type { Activity } from '../../models/activity/Activity';
import { type AccessError, LearnerModule } from '../../models/module/LearnerModule';
import { Module } from '../../models/module/Module';
import type { ModuleWithActivitiesReply } from '../../modules/ModuleActivitiesApi';

/** The module as the screen before names it, and what of it to open. */
export interface SelectedModule {
  moduleId: number | string;
  moduleType: number;
  moduleImageUrl?: string;
  /** Of a self-paced module. */
  activityIdToTrigger?: number;
  // Of a classroom or live module.
  activityToTrigger?: number;
  mappingType?: number;
  activityIndex?: number;
  /** Where the activity was launched for everybody. */
  liveSessionId?: number | string;
  isNewActivity?: boolean;
  /** Seconds */
  estimatedDuration?: number;
  /** Opened from the list of modules on the device. */
  fromOffline?: boolean;
}

export interface OpenModule {
  kind: 'open';
  module: LearnerModule;
  activities: Activity[];
  /** A class has opened one activity alone: the others are not listed. */
  isLaunched?: boolean;
  /** Whether each activity had been started, by its id. */
  wasInProgress: Map<number, boolean>;
  /** Opened at once; -1 for the list. */
  indexToOpen: number;
  /** Opened by the list after a while; -1 for none. */
  indexToStart: number;
}

/** What a reply leads to. */
export type Opening =
  | OpenModule
  | { kind: 'refused'; error: AccessError }
  /** For computers only. */
  | { kind: 'incompatible' }
  /** The server answered, but with no module. */
  | { kind: 'gone' };

interface Hosted {
  isHostedModule: boolean;
  moocModuleId?: number;
  moocPartnerId?: number;
}

const { SELFPACED, CLASSROOM, LIVE } = Module.ModuleTypes;

const positionOf = (activities: Activity[], id: number | undefined) =>
  id ? activities.findIndex(({ activityId }) => activityId === Number(id)) : -1;

// Some servers write them as text, and they are compared with ours.
const MODULE_NUMBERS = [
  'moduleId',
  'moduleType',
  'activityIdToTrigger',
  'completionPercentage',
  'errorCode',
] as const;
const ACTIVITY_NUMBERS = ['activityId', 'activityType', 'mappingType', 'volume', 'estimatedDuration'];

export function openingOf(
  reply: ModuleWithActivitiesReply,
  selected: SelectedModule,
  { isHostedModule, moocModuleId, moocPartnerId }: Hosted,
): Opening {
  const record = {
    ...withNumbers(reply, MODULE_NUMBERS),
    ...(isHostedModule && { moocModuleId, moocPartnerId }),
  };
  if (record.errorCode) {
    const moduleData = record.moduleData && {
      ...record.moduleData,
      isHostedModule,
      moocModuleId,
      moocPartnerId,
    };
    return {
      kind: 'refused',
      error: { ...record, errorCode: record.errorCode, ...(isHostedModule && { moduleData }) } as AccessError,
    };
  }

  const type = isHostedModule ? SELFPACED : selected.moduleType;
  const all = readRecords(record.activities).map((one) => withNumbers(one, ACTIVITY_NUMBERS));
  if (!record.moduleId && all.length === 0) return { kind: 'gone' };
  const listed = type === CLASSROOM ? all.filter((one) => one.mappingType === selected.mappingType) : all;
  const module = new LearnerModule({ ...record, activities: listed });
  const { activities } = module;
  const opening: OpenModule = {
    kind: 'open',
    module,
    activities,
    wasInProgress: new Map(all.map((one) => [one.activityId, one.isInProgress === true])),
    indexToOpen: -1,
    indexToStart: -1,
  };

  if (type === LIVE) {
    const index = Math.max(positionOf(activities, selected.activityToTrigger), 0);
    // The rules of the module speak of positions: its own list has to be the one on show.
    module.activities = activities.slice(index, index + 1);
    module.activitiesVariants = module.activitiesVariants.slice(index, index + 1);
    const indexToOpen = module.activities.length - 1;
    return { ...opening, activities: module.activities, isLaunched: true, indexToOpen };
  }
  if (type === CLASSROOM) {
    return { ...opening, indexToOpen: positionOf(activities, selected.activityToTrigger) };
  }
  if (!module.isThisModuleMobileCompatible()) return { kind: 'incompatible' };
  const indexToOpen = positionOf(activities, selected.activityIdToTrigger);
  const canStart = !selected.activityIdToTrigger && !module.completedOn;
  return {
    ...opening,
    indexToOpen,
    indexToStart: canStart ? positionOf(activities, module.activityIdToTrigger) : -1,
  };
}
