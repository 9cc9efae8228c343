import { type Moment, thisMoment } from '../../core/dates/measuredTime';
import { readRecords, withNumbers } from '../../core/lib/readValues';
import type { Activity } from '../../models/activity/Activity';
import { type AccessError, LearnerModule } from '../../models/module/LearnerModule';
import { Module } from '../../models/module/Module';
import type { ModuleWithActivitiesReply } from '../../modules/ModuleActivitiesApi';

/** The module to open, and which of its activities to start with. */
export interface SelectedModule {
  moduleId: number | string;
  moduleType: number;
  moduleImageUrl?: string;
  /** For self-paced modules. */
  activityIdToTrigger?: number;
  // For classroom and live modules.
  activityToTrigger?: number;
  mappingType?: number;
  activityIndex?: number;
  /** The live session in which the teacher has launched the activity for everybody. */
  liveSessionId?: number | string;
  isNewActivity?: boolean;
  /** In seconds. */
  estimatedDuration?: number;
  /** The module was opened from the list of downloaded modules. */
  fromOffline?: boolean;
}

export interface OpenModule {
  kind: 'open';
  loadedAt: Moment;
  isHostedModule: boolean;
  module: LearnerModule;
  activities: Activity[];
  /** A teacher has launched a single activity in a live class, so the list has only that one. */
  isLaunched?: boolean;
  /** Whether each activity had been started before, by its id. */
  wasInProgress: Map<number, boolean>;
  /** The activity that opens at once; -1 to show the list instead. */
  indexToOpen: number;
  /** The activity that the list opens by itself after some seconds; -1 for none. */
  indexToStart: number;
}

/** What to do after the server's reply. */
export type Opening =
  | OpenModule
  | { kind: 'refused'; error: AccessError }
  /** The module works on computers only. */
  | { kind: 'incompatible' }
  /** The server has replied without a module. */
  | { kind: 'gone' };

interface Hosted {
  isHostedModule: boolean;
  moocModuleId?: number;
  moocPartnerId?: number;
}

const { SELFPACED, CLASSROOM, LIVE } = Module.ModuleTypes;

/** The id may be that of a language version which is not the one in the list. */
function positionOf({ activities, activitiesVariants }: LearnerModule, id: number | undefined) {
  if (!id) return -1;
  const isWanted = ({ activityId }: { activityId: number }) => activityId === Number(id);
  const position = activities.findIndex(isWanted);
  return position >= 0 ? position : activitiesVariants.findIndex((versions) => versions.some(isWanted));
}

// Some servers send these as text, but they are compared with numbers.
const MODULE_NUMBERS = [
  'moduleId',
  'moduleType',
  'activityIdToTrigger',
  'completionPercentage',
  'errorCode',
] as const;
const ACTIVITY_NUMBERS = [
  'activityId',
  'activityType',
  'mappingType',
  'volume',
  'estimatedDuration',
] as const;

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
    loadedAt: thisMoment(),
    isHostedModule,
    module,
    activities,
    wasInProgress: new Map(all.map((one) => [one.activityId!, one.isInProgress === true])),
    indexToOpen: -1,
    indexToStart: -1,
  };

  if (type === LIVE) {
    const index = Math.max(positionOf(module, selected.activityToTrigger), 0);
    // The module's methods take a position in `module.activities`, so that must be the same list as on the
    // screen.
    module.activities = activities.slice(index, index + 1);
    module.activitiesVariants = module.activitiesVariants.slice(index, index + 1);
    const indexToOpen = module.activities.length - 1;
    return { ...opening, activities: module.activities, isLaunched: true, indexToOpen };
  }
  if (type === CLASSROOM) {
    return { ...opening, indexToOpen: positionOf(module, selected.activityToTrigger) };
  }
  if (!module.isThisModuleMobileCompatible()) return { kind: 'incompatible' };
  const indexToOpen = positionOf(module, selected.activityIdToTrigger);
  const canStart = !selected.activityIdToTrigger && !module.completedOn;
  return {
    ...opening,
    indexToOpen,
    indexToStart: canStart ? positionOf(module, module.activityIdToTrigger) : -1,
  };
}
