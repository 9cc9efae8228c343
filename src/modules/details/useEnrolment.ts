import { useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { LearningPartnerTables } from '../../core/editions/LearningPartnerTables';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showAlert } from '../../core/notices';
import type { AjaxFailure } from '../../core/requests/AjaxCaller';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { getEnrolledBatchIds } from '../../models/classroom/getEnrolledBatchIds';
import { mayEnroll } from '../../models/module/enrolment';
import { LearnerModule } from '../../models/module/LearnerModule';
import { Module } from '../../models/module/Module';
import { doubtBalance, takePrice } from '../../profile/useWalletBalance';
import { useIsMounted } from '../../ui/useIsMounted';
import { useLatest } from '../../ui/useLatest';
import { enrolments, getModuleTypeInfo, mapSkillToLearner, sendEnrolment } from '../enrolmentRequests';
import { notifyEnrolled } from '../ownEnrolments';
import { showEnrolmentFailure, showSomethingWentWrong } from './enrolmentFailure';
import { logRecommendedEnrolment } from './logRecommendedEnrolment';
import type { OnEnrolled } from './ModuleDetailsViewContext';
import { showCouponAlert } from './showCouponAlert';
import type { ModuleDetails } from './useModuleDetails';
import { markMainSkillAsOwn } from './useSkillMapping';

const { NOT_ENROLLED, ENROLLING_ON_SERVER, COMPLETED, ENROLLING_TO_NEW_SKILL } =
  LearnerModule.EnrollmentStatus;
const { ZOOM, MS_TEAMS, UDEMY } = LearningPartnerTables.Partners;
const PARTNERS_THAT_NEED_EMAIL: unknown[] = [ZOOM, MS_TEAMS];

interface EnrolmentOptions {
  details: ModuleDetails | undefined;
  change: (alter: (details: ModuleDetails) => ModuleDetails) => void;
  reload: () => Promise<unknown>;
  isPushedJourney: boolean;
  /** The learner's batch when the page opened. */
  initialEnrolledBatchId: number;
  leave: () => void;
  open: () => void;
  showActivities: () => void;
  /** Notifies the screen that opened the page that the learner may open the module. */
  onEnrolledInModule?: (moduleId: number) => void;
  /** Set if the learner came from a recommendation, with its category. */
  recommendation?: { category: string | null };
}

/**
 * Enrols the learner in the module that the page shows: first in its skill, if that is new to them, then in
 * the module.
 */
export function useEnrolment(options: EnrolmentOptions) {
  const latest = useLatest(options);
  const isMounted = useIsMounted();
  const [batchToEnroll, setBatchToEnroll] = useState(options.initialEnrolledBatchId);
  const sendingIds = enrolments.use();

  /**
   * Sets the status unless the page shows another version by now. With `onlyFrom`, only that status is
   * replaced. Returns whether it was set.
   */
  const setStatus = ({ moduleId }: LearnerModule, enrollStatus: number, onlyFrom?: number) => {
    let isSet = false;
    latest.current.change((details) => {
      const isMeant = details.module.moduleId === moduleId;
      if (!isMeant || (onlyFrom !== undefined && details.enrollStatus !== onlyFrom)) return details;
      // The module may have been reloaded in the meantime, so its new object needs the change, too.
      if (enrollStatus === COMPLETED) details.module.isEnrolledAlready = true;
      isSet = true;
      // After a failed enrolment in a further batch, the learner still has their place in the first one.
      const isIn = details.module.isEnrolledAlready || details.module.isInWaitlist;
      return { ...details, enrollStatus: enrollStatus === NOT_ENROLLED && isIn ? COMPLETED : enrollStatus };
    });
    return isSet;
  };

  function notifyLists({ moduleId }: LearnerModule, batchId?: number) {
    const { onEnrolledInModule, recommendation } = latest.current;
    notifyEnrolled(moduleId, batchId);
    onEnrolledInModule?.(moduleId);
    if (recommendation) logRecommendedEnrolment(moduleId, recommendation.category);
  }

  function finish(module: LearnerModule) {
    const { open, showActivities } = latest.current;
    module.enrolledAlready = true;
    setStatus(module, COMPLETED);
    fireRefreshEvents('enrolled');
    notifyLists(module);
    if (!isMounted.current) return;
    if (module.isHostedModule || module.moocPartnerId === UDEMY) open();
    else if (module.isSelfPaced()) showActivities();
    showCouponAlert(module);
  }

  async function finishInClassroom(
    module: LearnerModule,
    batchId: number,
    isIn: boolean,
    onEnrolled?: OnEnrolled,
  ) {
    const { reload, initialEnrolledBatchId } = latest.current;
    module.enrolledAlready = true;
    if (isIn) {
      setStatus(module, COMPLETED);
      // The reload may fail or take a long time: until then, another batch would cost the price again.
      latest.current.change((details) =>
        details.module.moduleId === module.moduleId ? { ...details, enrolledBatchId: batchId } : details,
      );
      onEnrolled?.(
        ApplicationSettingsHelper.isMultibatchSupportEnabled ? 0 : initialEnrolledBatchId,
        batchId,
      );
    }
    const reloading = reload();
    fireRefreshEvents('enrolledInClassroom');
    if (isIn) notifyLists(module, batchId);
    await reloading;
    if (isIn) return;
    // If the server hasn't confirmed the place, and the reloaded module has none either, the learner can try
    // again.
    let isOut = setStatus(module, NOT_ENROLLED, ENROLLING_ON_SERVER);
    latest.current.change((details) => {
      // The reloaded status may belong to another batch, which the learner was in before.
      const ownIds = details.module.moduleId === module.moduleId ? getEnrolledBatchIds(details.module) : [];
      isOut ||= ownIds.length > 0 && !ownIds.includes(batchId);
      return details;
    });
    if (!isOut) return;
    showSomethingWentWrong();
    doubtBalance(module, undefined);
  }

  async function enrollToModule(batchId = 0, onEnrolled?: OnEnrolled, checkOverlaps = true): Promise<void> {
    const { details, isPushedJourney, leave } = latest.current;
    if (!details) return;
    const { module } = details;
    const request = getModuleTypeInfo(module, { batchId, checkOverlaps, isPushedJourney });
    const user = AppHelper.getAppUser();
    if (PARTNERS_THAT_NEED_EMAIL.includes(request.moduleCourseType) && !user.email) {
      setStatus(module, NOT_ENROLLED);
      const { module: texts, common } = CurrentLanguage.Language;
      showAlert({ message: texts.needValidEmailId, buttons: [{ text: common.okayText }] });
      return;
    }
    setStatus(module, ENROLLING_ON_SERVER);
    setBatchToEnroll(batchId);
    let reply: any;
    try {
      reply = await enrolments.during(module.moduleId, () =>
        sendEnrolment(request, module.isClassRoomModule()),
      );
    } catch (failure) {
      setStatus(module, NOT_ENROLLED);
      doubtBalance(module, failure);
      // The learner may be enrolled anyway: by a request without a reply, or on another device.
      fireRefreshEvents('enrolled');
      showEnrolmentFailure(failure as AjaxFailure);
      if (isMounted.current) leave();
      return;
    }
    if (module.isClassRoomModule() && Module.doesThisClassroomModuleBatchHasAnyConflicts(reply)) {
      setStatus(module, NOT_ENROLLED);
      Module.showClassroomModulesConflictAlert(reply, () => void enrollToModule(batchId, onEnrolled, false));
      return;
    }
    if (reply) takePrice(module);
    if (module.isClassRoomModule()) {
      await finishInClassroom(module, batchId, reply?.status === true, onEnrolled);
    } else finish(module);
  }

  async function enrollToNewSkill(batchId = 0, onEnrolled?: OnEnrolled): Promise<void> {
    const { details } = latest.current;
    if (!details) return;
    const { module } = details;
    setStatus(module, ENROLLING_TO_NEW_SKILL);
    setBatchToEnroll(batchId);
    let isAllowed: boolean;
    try {
      isAllowed = await enrolments.during(module.moduleId, async () => {
        await mapSkillToLearner(module.skillId, { isSelfEnrolled: true });
        markMainSkillAsOwn(module);
        return mayEnroll(module, { batchId, isCheckAsked: false });
      });
    } catch {
      setStatus(module, NOT_ENROLLED);
      showSomethingWentWrong();
      return;
    }
    if (isAllowed) await enrollToModule(batchId, onEnrolled);
    else setStatus(module, NOT_ENROLLED);
    // The learner keeps the skill although the enrolment has failed or needs an approval.
    if (!module.isEnrolledAlready) fireRefreshEvents('changedSkills');
  }

  return {
    /**
     * True until the server has answered, even if the page's module is reloaded before that, or the learner
     * has left the page and comes back.
     */
    isSending: sendingIds.includes(options.details?.module.moduleId ?? 0),
    batchToEnroll,
    setBatchToEnroll,
    enrollToModule,
    enrollToNewSkill,
    /** Enrols in the skill first, unless the learner has it. */
    enroll: (batchId?: number, onEnrolled?: OnEnrolled) =>
      latest.current.details?.module.isEnrolledInSkill
        ? enrollToModule(batchId, onEnrolled)
        : enrollToNewSkill(batchId, onEnrolled),
  };
}
