import { useEffect, useRef, useState } from 'react';
import { AppHelper } from '../../../core/AppHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { isSameId } from '../../../core/lib/isSameId';
import type { Navigation } from '../../../core/Navigation';
import { showSnackbar } from '../../../core/notices';
import { isRefusedReply } from '../../../core/requests/throwIfRefused';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { showFailureBriefly } from '../../../core/showFailure';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { LearnerModule } from '../../../models/module/LearnerModule';
import { closeOwnScreen } from '../../../shell/navigation/ownScreen';
import { AppAlert } from '../../../ui/dialogs/AppAlert';
import { useIsMounted } from '../../../ui/useIsMounted';
import { showSomethingWentWrong } from '../../details/enrolmentFailure';
import { notifyLeftBatch } from '../notifyLeftBatch';
import type { BatchesHost } from './BatchesHost';
import { declineNomination, getModuleBatches, type ListedBatch, requestEnrollmentApproval } from './requests';
import { getSeatsAvailabilityOfBatch, isOnWaitlist } from './seats';
import type { useBatchList } from './useBatchList';

const { ENROLLING_ON_SERVER, ENROLLING_TO_NEW_SKILL } = LearnerModule.EnrollmentStatus;
const UNDER_WAY: readonly number[] = [ENROLLING_ON_SERVER, ENROLLING_TO_NEW_SKILL];
const { USER_EMAIL_UNAVAILABLE, APPROVAL_MANAGER_EMAIL_UNAVAILABLE } =
  LearnerModule.ModuleEnrollmentErrorCode;

function showModuleEnrollErrorAlert(errorCode: number) {
  const { module, common } = CurrentLanguage.Language;
  const messages: Record<number, string> = {
    [USER_EMAIL_UNAVAILABLE]: module.userEmailUnavailable,
    [APPROVAL_MANAGER_EMAIL_UNAVAILABLE]: module.approvalManagerEmailUnavailable,
  };
  AppAlert.show({ message: messages[errorCode] ?? common.alert.somethingWentWrong });
}

async function notifyManagerForApproval(moduleId: number, batchId: number) {
  const { userId, email } = AppHelper.getAppUser();
  if (!email) {
    showModuleEnrollErrorAlert(USER_EMAIL_UNAVAILABLE);
    return;
  }
  try {
    const reply = await requestEnrollmentApproval(moduleId, batchId, userId);
    if (reply?.errorCode) showModuleEnrollErrorAlert(reply.errorCode);
    else if (isRefusedReply(reply)) showSomethingWentWrong();
  } catch {
    showSomethingWentWrong();
  }
}

interface BatchEnrolmentOptions {
  host: BatchesHost;
  list: ReturnType<typeof useBatchList>;
  navigation: Navigation;
}

/**
 * What the learner can do with a batch in the list. `host` sends the enrolment; the questions before it are
 * asked here.
 */
export function useBatchEnrolment({ host, list, navigation }: BatchEnrolmentOptions) {
  const { moduleData, enrollStatus, batchToEnroll, enrolledBatchId } = host;
  const { items, enrolledBatchIds, changeBatches, refreshInPlace } = list;
  const [pressedBatchId, setPressed] = useState(0);
  const wanted = useRef(0);
  const isMounted = useIsMounted();

  const isUnderWay = UNDER_WAY.includes(enrollStatus);
  // The server has accepted a move that somebody still has to approve.
  const isPending = isUnderWay && enrolledBatchId !== 0 && enrolledBatchId === batchToEnroll;

  // After a failed attempt, the reloaded list may show that somebody else has taken the last seat.
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs for each reloaded list
  useEffect(() => {
    const batch = items.find(({ batchId }) => batchId === wanted.current);
    if (!batch || isUnderWay || pressedBatchId) return;
    wanted.current = 0;
    const { userId } = AppHelper.getAppUser();
    const isIn = batch.batchParticipants.some(({ participantId }) => isSameId(participantId, userId));
    if (isIn || getSeatsAvailabilityOfBatch(batch).isOpen) return;
    showFailureBriefly(fillTerms(CurrentLanguage.Language.module.capacityFullWarn));
  }, [items]);

  const askForApproval = (batchId: number) => {
    const { common, module } = CurrentLanguage.Language;
    navigation.goBack();
    AppAlert.show({
      title: common.proceedText,
      message: fillTerms(module.requestForModuleEnroll),
      positiveText: common.yesText,
      onPositive: () => void notifyManagerForApproval(moduleData.moduleId, batchId),
      negativeText: common.noText,
    });
  };

  /** Whether the learner would give up a sure seat for a place on a waitlist or a mere nomination. */
  const costsSeat = (batch: ListedBatch, own = items.find(({ batchId }) => batchId === enrolledBatchId)) => {
    const isSure = host.isChange === true && !isOnWaitlist(own, moduleData);
    return isSure && (batch.isNominationBatch || getSeatsAvailabilityOfBatch(batch).isWaitlist === true);
  };
  const askToGiveUpSeat = (batch: ListedBatch) => {
    const { common, classroom } = CurrentLanguage.Language;
    AppAlert.show({
      title: common.confirmationText,
      message: fillTerms(batch.isNominationBatch ? classroom.nominationForSeat : classroom.waitlistForSeat, {
        batchName: batch.batchName,
      }),
      positiveText: common.noText,
      negativeText: common.yesText,
      onNegative: () => void send(batch),
    });
  };

  const loadBatch = async (wantedId: number) => {
    const { batches } = await getModuleBatches({ moduleId: moduleData.moduleId, batchIds: wantedId });
    return batches.find(({ batchId }) => batchId === wantedId);
  };
  /** Since the list was loaded, others may have taken the last seat, or the learner got one from a waitlist. */
  const change = async (batch: ListedBatch) => {
    setPressed(batch.batchId);
    const [newest, own] = await Promise.all([loadBatch(batch.batchId), loadBatch(enrolledBatchId)]).catch(
      () => [],
    );
    if (!newest || !costsSeat(newest, own)) return send(batch);
    setPressed(0);
    if (isMounted.current) askToGiveUpSeat(newest);
  };

  const enroll = (batch: ListedBatch) => {
    const { batchId, costperlearner } = batch;
    if (pressedBatchId || isUnderWay) return;
    if (AppHelper.isClassroomApprovalNeeded(Math.trunc(Number(costperlearner)) || 0)) askForApproval(batchId);
    else if (costsSeat(batch)) askToGiveUpSeat(batch);
    else if (host.isChange) void change(batch);
    else void send(batch);
  };
  const send = async (batch: ListedBatch) => {
    const { batchId } = batch;
    setPressed(batchId);
    wanted.current = batchId;
    const isKnown = moduleData.isEnrolledInSkill !== false;
    await (isKnown
      ? host.enrollToModule(batch, changeBatches)
      : host.enrollToNewSkill(batchId, changeBatches));
    setPressed(0);
    // The enrolment may have to be approved now; the reloaded list says so.
    if (ApplicationSettingsHelper.isApprovalWorkflowEnabled) void refreshInPlace();
  };

  const decline = async (batchId: number) => {
    setPressed(batchId);
    try {
      await declineNomination(moduleData.moduleId, batchId);
    } catch {
      setPressed(0);
      showSomethingWentWrong();
      return;
    }
    const isOut = enrolledBatchIds.every((id) => id === batchId);
    notifyLeftBatch({ moduleId: moduleData.moduleId, batchId, isOut });
    showSnackbar({
      text: CurrentLanguage.Language.module.declineSuccessful,
      backgroundColor: CurrentTheme.Theme.NEUTRALCOLOR,
    });
    closeOwnScreen(navigation);
    setPressed(0);
  };
  const showDeclineNominationPopup = (batchId: number) => {
    const { common, module } = CurrentLanguage.Language;
    AppAlert.show({
      title: module.declineInvitation,
      message: module.declineInvitationMessage,
      positiveText: common.noText,
      negativeText: common.yesText,
      onNegative: () => void decline(batchId),
    });
  };

  return {
    enroll,
    showDeclineNominationPopup,
    /** The batch whose button shows a spinner; 0 for none. */
    busyBatchId: pressedBatchId || (isUnderWay && !isPending ? batchToEnroll : 0),
    isBusy: pressedBatchId !== 0 || isUnderWay,
    pendingBatchId: isPending ? batchToEnroll : 0,
  };
}
