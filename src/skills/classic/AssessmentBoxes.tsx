import { useEffect, useRef } from 'react';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { SkillRecord } from '../../models/Skill';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AssessmentNotAvailablePopup } from '../assessments/AssessmentNotAvailablePopup';
import { AssessmentSuccessPopup } from '../assessments/AssessmentSuccessPopup';
import type { NoAvailabilityPopupHandle } from '../assessments/NoAvailabilityPopup';
import { SkillAssessmentActionPopup } from '../assessments/SkillAssessmentActionPopup';
import type { CompetencyLevel } from '../skillRequests';

export type AskedBox =
  { kind: 'notAvailable' } | { kind: 'selfRating'; skill: SkillRecord; competencyLevels: CompetencyLevel[] };

export interface AssessmentBoxesProps {
  /** Which box to open. Each new object opens it again. */
  asked: AskedBox;
  /** Called once the server has the learner's self-rating. */
  onSaved: () => void;
}

/** The dialogs of a skill card: for a self-rating, or to say that the app can't run the assessment. */
export function AssessmentBoxes({ asked, onSaved }: AssessmentBoxesProps) {
  const notAvailable = useRef<NoAvailabilityPopupHandle>(null);
  const rating = useRef<ModalBoxHandle>(null);
  const success = useRef<ModalBoxHandle>(null);
  useEffect(() => {
    if (asked.kind === 'selfRating') rating.current?.open();
    else notAvailable.current?.openPopup();
  }, [asked]);

  if (asked.kind === 'notAvailable') return <AssessmentNotAvailablePopup ref={notAvailable} />;
  const { mySkills, common, module } = CurrentLanguage.Language;
  const { skill, competencyLevels } = asked;
  return (
    <>
      <SkillAssessmentActionPopup
        ref={rating}
        isSelfRating
        headingText={mySkills.selfRating}
        primaryButtonText={`${common.yesText}, ${common.submit}`}
        secondaryButtonText={mySkills.skipForNow}
        onPressSecondaryButton={() => rating.current?.close()}
        themeColor={CurrentTheme.Theme.PRIMARYCOLOR}
        skill={{ skillId: skill.skillId ?? 0, name: skill.name ?? '' }}
        competencyLevels={competencyLevels}
        onSaveSelfRating={() => {
          fireRefreshEvents('ratedSkills');
          onSaved();
        }}
        onRatingClosed={() => success.current?.open()}
      />
      <AssessmentSuccessPopup
        ref={success}
        info={mySkills.assessmentCompleted}
        text={mySkills.youHaveCompletedAssessment}
        buttonTitle={module.goBack}
        onPress={() => success.current?.close()}
      />
    </>
  );
}
