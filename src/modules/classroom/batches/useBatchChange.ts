import { useEffect, useRef, useState } from 'react';
import { AppEvents } from '../../../core/events/AppEvents';
import { fireRefreshEvents } from '../../../core/events/refreshEvents';
import type { Navigation } from '../../../core/Navigation';
import { hasReply } from '../../../core/requests/failures';
import { getEnrolledBatchIds } from '../../../models/classroom/getEnrolledBatchIds';
import { LearnerModule } from '../../../models/module/LearnerModule';
import { Module } from '../../../models/module/Module';
import { navigateToModule, navigateToModuleDetailsView } from '../../../shell/navigation/NavigationHelper';
import { showSomethingWentWrong } from '../../details/enrolmentFailure';
import type { OnEnrolled } from '../../details/ModuleDetailsViewContext';
import { markMainSkillAsOwn } from '../../details/useSkillMapping';
import { mapSkillToLearner } from '../../enrolmentRequests';
import { rememberEnrolment } from '../../ownEnrolments';
import { getClassroom } from '../learner/requests';
import type { BatchesHost } from './BatchesHost';
import { selfChangeBatch } from './requests';

const { NOT_ENROLLED, ENROLLING_ON_SERVER, COMPLETED, ENROLLING_TO_NEW_SKILL } =
  LearnerModule.EnrollmentStatus;

/** The batches in which the learner has a seat or waits for one. */
async function findOwnBatches(moduleId: number): Promise<number[]> {
  try {
    return getEnrolledBatchIds((await getClassroom(moduleId)).module);
  } catch {
    return [];
  }
}

/**
 * Moves the learner from one batch of a module to another, as often as they like and without paying again.
 */
export function useBatchChange(
  moduleData: LearnerModule,
  navigation: Navigation,
  ownBatchId = moduleData.batchInfo?.batchId ?? 0,
): BatchesHost {
  const currentBatchId = useRef(ownBatchId);
  useEffect(() => {
    currentBatchId.current = ownBatchId;
  }, [ownBatchId]);
  const knownIds = getEnrolledBatchIds(moduleData);
  /** The learner's other batches of this module: a move leaves them as they are. */
  const others = knownIds.length > 1 ? knownIds.filter((id) => id !== ownBatchId) : [];
  const settled = moduleData.isEnrolledAlready ? COMPLETED : NOT_ENROLLED;
  const [state, setState] = useState({
    enrollStatus: settled as number,
    enrolledBatchId: currentBatchId.current,
    batchToEnroll: 0,
  });
  const change = (fields: Partial<typeof state>) => setState((held) => ({ ...held, ...fields }));
  const giveUp = () => {
    change({ enrollStatus: settled });
    showSomethingWentWrong();
  };

  const moveTo = async (batchId: number, onChanged?: OnEnrolled, checkOverlaps = true): Promise<void> => {
    change({ enrollStatus: ENROLLING_ON_SERVER, batchToEnroll: batchId });
    const move = { moduleId: moduleData.moduleId, batchId, currentBatchId: currentBatchId.current };
    let reply: any;
    try {
      reply = await selfChangeBatch(move, checkOverlaps);
    } catch (failure) {
      const ownIds = hasReply(failure) ? await findOwnBatches(moduleData.moduleId) : [];
      const [joinedId] = ownIds.filter((id) => !others.includes(id));
      if (!joinedId || ownIds.includes(currentBatchId.current)) {
        giveUp();
        // Somebody else may have taken the last seat, so the list has to reload.
        fireRefreshEvents('changedSeats');
        return;
      }
      // An earlier move had succeeded and only its reply was lost: move on from that batch.
      if (!ownIds.includes(batchId)) {
        currentBatchId.current = joinedId;
        return moveTo(batchId, onChanged, checkOverlaps);
      }
      reply = { status: true };
    }
    if (Module.doesThisClassroomModuleBatchHasAnyConflicts(reply)) {
      change({ enrollStatus: NOT_ENROLLED });
      Module.showClassroomModulesConflictAlert(reply, () => void moveTo(batchId, onChanged, false));
      return;
    }
    onChanged?.(currentBatchId.current, batchId);
    currentBatchId.current = batchId;
    if (reply?.status === true) rememberEnrolment(moduleData.moduleId, batchId);
    fireRefreshEvents('changedBatch');
    AppEvents.fire('refreshBatchStatus', batchId);
    moduleData.enrolledAlready = true;
    // If the server accepts the move without saying yes, somebody still has to approve it.
    const enrollStatus = reply?.status === true ? COMPLETED : ENROLLING_ON_SERVER;
    change({ enrollStatus, enrolledBatchId: batchId });
  };

  const enrollToNewSkill = async (batchId: number, onChanged?: OnEnrolled) => {
    change({ enrollStatus: ENROLLING_TO_NEW_SKILL, batchToEnroll: batchId });
    try {
      await mapSkillToLearner(moduleData.skillId);
    } catch {
      giveUp();
      return;
    }
    markMainSkillAsOwn(moduleData);
    await moveTo(batchId, onChanged);
  };

  return {
    ...state,
    isChange: true,
    moduleData,
    enrollToModule: ({ batchId = 0 }, onChanged) => moveTo(batchId, onChanged),
    enrollToNewSkill,
    openModule: (batch) => {
      Object.assign(moduleData, { batch });
      if (moduleData.isInWaitlist) navigateToModuleDetailsView({ moduleData, navigationProps: navigation });
      else navigateToModule({ moduleDetails: moduleData, navigationProps: navigation });
    },
  };
}
