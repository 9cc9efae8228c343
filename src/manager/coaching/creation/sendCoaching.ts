import { readList } from '../../../core/lib/readValues';
import {
  CoachingAPIHelper,
  type CoachingModuleMapping,
  type CoachingRecord,
  type CoachingSession,
} from '../../CoachingAPIHelper';
import type { CoachingFile } from '../CoachingFilePicker';
import { ACTION_TYPE } from '../coachingTerms';
import { moduleIdOf, type PickedModule, skillIdOf } from '../modules/pickedModules';
import { storeCoaching } from '../storeCoaching';
import type { CoachingState } from './CoachingReducer';
import type { LoadedCoaching } from './loadCoaching';

const isSameEntry = (one: CoachingModuleMapping, other: CoachingModuleMapping) =>
  one.moduleId === other.moduleId && (one.metricId ?? null) === (other.metricId ?? null);

/**
 * Saved entries stay as they are, except for modules that the coach has removed. Only the coach's new ones are
 * added: of the others, another device may have removed some since.
 */
function mapModules(
  newest: CoachingRecord | null,
  loaded: LoadedCoaching,
  picked: PickedModule[],
  coachingId: number,
): CoachingModuleMapping[] {
  const isIn = (modules: PickedModule[], moduleId: number) =>
    modules.some((module) => moduleIdOf(module) === moduleId);
  const before = newest ? loaded.trainerAddedCoachingSets : [];
  const kept = readList(newest?.moduleMapping).filter(
    ({ metricId, moduleId }) => metricId != null || isIn(picked, moduleId) || !isIn(before, moduleId),
  );
  const added = picked
    .filter((module) => !isIn(before, moduleIdOf(module)))
    .map((module) => ({
      coachingId,
      moduleId: moduleIdOf(module),
      skillId: skillIdOf(module),
      metricId: null,
      metricName: null,
    }));
  const further = [...loaded.moduleMapping, ...added].filter(
    (entry) => !kept.some((one) => isSameEntry(one, entry)),
  );
  return [...kept, ...further].map((entry) => ({ ...entry, coachingId }));
}

const toAttachment = (file: CoachingFile, coachingId: number) => ({
  coachingId,
  attachmentUrl: file.url ?? file.uri ?? '',
  consumableUrl: file.consumableUrl,
  coachingAttachmentId: file.attachmentId ?? 0,
});

/** The same for files. The form shows only those with a `consumableUrl`. */
function mapFiles(
  newest: CoachingRecord | null,
  loaded: LoadedCoaching,
  files: CoachingFile[],
  coachingId: number,
) {
  const saved = readList(newest?.attachments);
  const before = newest ? readList(loaded.saved?.attachments).filter((one) => one.consumableUrl) : [];
  const attached = files.map((file) => toAttachment(file, coachingId));
  const isIn = (attachments: typeof saved, { attachmentUrl }: (typeof saved)[number]) =>
    attachments.some((one) => one.attachmentUrl === attachmentUrl);
  return [
    ...saved.filter((one) => !isIn(before, one) || isIn(attached, one)),
    ...attached.filter((one) => !isIn(before, one) && !isIn(saved, one)),
  ];
}

interface CoachingToSend {
  state: CoachingState;
  loaded: LoadedCoaching;
  /** The saved coaching as it is now, to change it; null to create a new one. */
  newest: CoachingRecord | null;
  learnerId: number;
  metricIds: number[];
  onCreated: (coaching: CoachingRecord) => void;
}

/** Stores the coaching, and notifies the metrics service that the KPI results were acted on. */
export async function sendCoaching(sent: CoachingToSend): Promise<void> {
  const { state, loaded, newest, learnerId, metricIds, onCreated } = sent;
  const { coachingData, attachmentFiles, trainerAddedCoachingSets } = state;
  const held = newest ?? ('session' in coachingData ? (coachingData as CoachingRecord) : null);
  const coachingId = await storeCoaching({
    held,
    people: held?.session ?? (coachingData as CoachingSession),
    atCreation: { coachingDate: new Date() },
    entered: {
      ...(!newest && {
        resetModuleProgress: state.resetModuleProgress,
        coachingReasonId: state.activeCoachingTypeIndex,
      }),
      isPublished: true,
      coachingTextFeedback: state.feedback,
      coachingStrength: state.strength,
      coachingOpportunity: state.opportunity,
      // The learner has to read and accept a changed coaching again.
      hasViewed: false,
      isCoachingAccepted: false,
      isCompleted: false,
    },
    contentOf: (id) => ({
      attachments: mapFiles(newest, loaded, attachmentFiles, id),
      moduleMapping: mapModules(newest, loaded, trainerAddedCoachingSets, id),
      mappingMetricIds: metricIds,
    }),
    onCreated,
  });
  await CoachingAPIHelper.updateMetricAction({
    metricId: metricIds,
    userId: learnerId,
    isActionTaken: true,
    actionType: ACTION_TYPE.COACHING,
    actionRecordId: coachingId,
  });
}
