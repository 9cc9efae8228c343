import { useState } from 'react';
import { LearningPartnerTables } from '../../core/editions/LearningPartnerTables';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showFailure } from '../../core/showFailure';
import { LearnerModule } from '../../models/module/LearnerModule';
import type { Module } from '../../models/module/Module';
import { useIsMounted } from '../../ui/useIsMounted';
import { tellOfCoupon } from '../details/tellOfCoupon';
import { openModule } from './openModule';
import { enrollToModule, mapSkillToUser } from './requests';

const { NOT_ENROLLED, ENROLLING_ON_SERVER, ENROLLING_TO_NEW_SKILL, COMPLETED } =
  LearnerModule.EnrollmentStatus;

function afterEnrolment(module: Module, navigation: any) {
  if (module.moocPartnerId === LearningPartnerTables.Partners.UDEMY) openModule(module, navigation);
  else tellOfCoupon(module);
}

const sayThatItFailed = () => showFailure(CurrentLanguage.Language.common.alert.somethingWentWrong);

/** Enrols from a card: the skill first, if it is new to the learner, then the module. */
export function useCardEnrolment(module: Module, navigation: any) {
  const [enrollStatus, setEnrollStatus] = useState<number>(
    module.isEnrolledAlready ? COMPLETED : NOT_ENROLLED,
  );
  const isMounted = useIsMounted();

  async function enroll() {
    if (!module.isEnrolledInSkill) {
      setEnrollStatus(ENROLLING_TO_NEW_SKILL);
      try {
        await mapSkillToUser(module.skillId);
      } catch {
        setEnrollStatus(NOT_ENROLLED);
        if (isMounted.current) sayThatItFailed();
        return;
      }
      module.isEnrolledInSkill = true;
    }
    setEnrollStatus(ENROLLING_ON_SERVER);
    try {
      await enrollToModule(module);
    } catch {
      setEnrollStatus(NOT_ENROLLED);
      if (!isMounted.current) return;
      sayThatItFailed();
      if (navigation.canGoBack?.() !== false) navigation.goBack();
      return;
    }
    // The card may be built anew from the same module.
    Object.assign(module, { enrolledAlready: true, isEnrolledAlready: true });
    setEnrollStatus(COMPLETED);
    if (isMounted.current) afterEnrolment(module, navigation);
  }

  return { enrollStatus, enroll };
}
