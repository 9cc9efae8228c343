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

/** Saved entries stay as they are, except for modules that the coach has removed. */
function mapModules(
  saved: CoachingModuleMapping[],
  loaded: LoadedCoaching,
  picked: PickedModule[],
  coachingId: number,
): CoachingModuleMapping[] {
  const isIn = (modules: PickedModule[], moduleId: number) =>
    modules.some((module) => moduleIdOf(module) === moduleId);
  const kept = saved.filter(
    ({ metricId, moduleId }) =>
      metricId != null || isIn(picked, moduleId) || !isIn(loaded.trainerAddedCoachingSets, moduleId),
  );
  const added = picked.map((module) => ({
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

interface CoachingToSend {
  state: CoachingState;
  loaded: LoadedCoaching;
  /** True to change the saved coaching, false to create a new one. */
  isUpdate: boolean;
  learnerId: number;
  metricIds: number[];
  onCreated: (coaching: CoachingRecord) => void;
}

/** Stores the coaching, and tells the metrics service that the KPI results were acted on. */
export async function sendCoaching(sent: CoachingToSend): Promise<void> {
  const { state, loaded, isUpdate, learnerId, metricIds, onCreated } = sent;
  const { coachingData, attachmentFiles, trainerAddedCoachingSets } = state;
  const held = 'session' in coachingData ? (coachingData as CoachingRecord) : null;
  const saved = isUpdate ? loaded.saved : null;
  const hidden = readList(saved?.attachments).filter(({ consumableUrl }) => !consumableUrl);
  const coachingId = await storeCoaching({
    held,
    people: held?.session ?? (coachingData as CoachingSession),
    atCreation: { coachingDate: new Date() },
    entered: {
      ...(!isUpdate && {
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
      attachments: [...hidden, ...attachmentFiles.map((file) => toAttachment(file, id))],
      moduleMapping: mapModules(readList(saved?.moduleMapping), loaded, trainerAddedCoachingSets, id),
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
