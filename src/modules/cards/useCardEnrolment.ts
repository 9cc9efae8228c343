import { useReducer, useRef, useState } from 'react';
import { LearningPartnerTables } from '../../core/editions/LearningPartnerTables';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { showFailure } from '../../core/showFailure';
import { mayEnroll } from '../../models/module/enrolment';
import { LearnerModule } from '../../models/module/LearnerModule';
import type { Module } from '../../models/module/Module';
import { costsCoins, doubtBalance, takePrice } from '../../profile/useWalletBalance';
import { useLazyBox } from '../../shell/useLazyBox';
import { useIsMounted } from '../../ui/useIsMounted';
import { showCouponAlert } from '../details/showCouponAlert';
import { enrollToModule, enrolments, mapSkillToLearner } from '../enrolmentRequests';
import { notifyEnrolled } from '../ownEnrolments';
import { openModule } from './openModule';

const { NOT_ENROLLED, ENROLLING_ON_SERVER, ENROLLING_TO_NEW_SKILL, COMPLETED } =
  LearnerModule.EnrollmentStatus;

function afterEnrolment(module: Module, navigation: Navigation, isInFront: boolean) {
  if (module.moocPartnerId !== LearningPartnerTables.Partners.UDEMY) showCouponAlert(module);
  else if (isInFront) openModule(module, navigation);
}

const showSomethingWentWrong = () => showFailure(CurrentLanguage.Language.common.alert.somethingWentWrong);

/**
 * Whether the learner is enrolled in the module. That can also change on other screens while the card is
 * shown.
 */
function useIsEnrolled(module: Module) {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const note = (moduleId: number, change: object) => {
    if (moduleId !== module.moduleId) return;
    // Stored in the module itself, because the card may be rebuilt from the same object.
    Object.assign(module, change);
    redraw();
  };
  useAppEvent('enrolledInModule', (moduleId) =>
    note(moduleId, { enrolledAlready: true, isEnrolledAlready: true }),
  );
  useAppEvent('removeUnEnrolledModule', ({ moduleId }) =>
    note(moduleId, { enrolledAlready: false, isEnrolledAlready: false, batchInfo: null }),
  );
  useAppEvent('moduleCompleted', (moduleId) => note(moduleId, { isComplete: true }));
  return module.isEnrolledAlready;
}

export const loadPurchase = async () => (await import('../details/ModulePurchase')).ModulePurchase;

/** Enrols from a card: the skill first, if it is new to the learner, then the module. */
export function useCardEnrolment(module: Module, navigation: Navigation) {
  const isEnrolled = useIsEnrolled(module);
  const isSending = enrolments.use().includes(module.moduleId);
  const [step, setStep] = useState<number | null>(null);
  const isMounted = useIsMounted();
  const purchase = useLazyBox(loadPurchase);
  const isForSale = useRef(false);
  /** False if the learner has opened another screen in the meantime. */
  const isInFront = () => isMounted.current && navigation.isFocused();

  async function enroll() {
    if (!module.isEnrolledInSkill) {
      setStep(ENROLLING_TO_NEW_SKILL);
      try {
        await enrolments.during(module.moduleId, () => mapSkillToLearner(module.skillId));
      } catch {
        setStep(null);
        showSomethingWentWrong();
        return;
      }
      module.isEnrolledInSkill = true;
    }
    setStep(ENROLLING_ON_SERVER);
    try {
      await enrolments.during(module.moduleId, () => enrollToModule(module));
    } catch (failure) {
      setStep(null);
      doubtBalance(module, failure);
      // The learner keeps a new skill, and may be enrolled anyway: by a request without a reply, or on
      // another device.
      fireRefreshEvents('enrolled', 'changedSkills');
      showSomethingWentWrong();
      if (isInFront() && navigation.canGoBack()) navigation.goBack();
      return;
    }
    takePrice(module);
    notifyEnrolled(module.moduleId);
    fireRefreshEvents('enrolled');
    setStep(null);
    if (isMounted.current) afterEnrolment(module, navigation, isInFront());
  }

  async function pressEnroll() {
    setStep(ENROLLING_TO_NEW_SKILL);
    const isAllowed = await enrolments.during(module.moduleId, () => mayEnroll(module));
    setStep(null);
    if (!isAllowed) return;
    isForSale.current = costsCoins(module);
    if (!isForSale.current) void enroll();
    else if (isInFront()) purchase.open();
  }

  const buy = () => {
    // The dialog takes a moment to close: a second press must not pay again.
    if (isForSale.current) void enroll();
    isForSale.current = false;
  };

  return {
    enrollStatus: step ?? (isEnrolled ? COMPLETED : isSending ? ENROLLING_ON_SERVER : NOT_ENROLLED),
    pressEnroll: () => void pressEnroll(),
    purchase,
    buy,
  };
}
