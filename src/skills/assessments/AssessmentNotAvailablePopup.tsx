import type { Ref } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { NoAvailabilityPopup, type NoAvailabilityPopupHandle } from './NoAvailabilityPopup';

/** Says that this test has to be taken on the web, as all tests of outside providers. */
export function AssessmentNotAvailablePopup({ ref }: { ref: Ref<NoAvailabilityPopupHandle> }) {
  const { mySkills, common } = CurrentLanguage.Language;
  const { userName } = AppHelper.getAppUser();
  return (
    <NoAvailabilityPopup
      ref={ref}
      textHeading={fillTerms(mySkills.titleAssessmentNotAvailable, { userName })}
      svg={SvgAssets.noAssessment}
      textTitle1={fillTerms(mySkills.textAssessmentNotAvailable)}
      textTitle2={mySkills.loginOnWeb}
      buttonTitle={common.okayText}
    />
  );
}
