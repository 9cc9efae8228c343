import { useRef } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showSnackbar } from '../../core/notices';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppButton } from '../../ui/AppButton';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import type { GallerySection } from '../../ui/gallery/GallerySection';
import { CareerProgressionStatus } from './careerProgression';
import { MySkillsWidgetRoleTile } from './MySkillsWidgetRoleTile';
import { RatingBar } from './RatingBar';
import { SkillAssessmentActionPopup } from './SkillAssessmentActionPopup';

const competencyLevels = ['Novice', 'Emerging', 'Intermediate', 'Advanced', 'Expert'].map(
  (levelName, index) => ({ level: index + 1, levelName, levelDescription: 'What people can do then.' }),
);
/** A press in the gallery opens no screen, it only shows the route's name. */
const navigation = fakeNavigation({ navigate: (text: string) => showSnackbar({ text }) });
const skill = { skillId: 1, name: 'Leading a shift when half of the team is new' };

function AssessmentPieces() {
  const rating = useRef<ModalBoxHandle>(null);
  const { mySkills, common } = CurrentLanguage.Language;
  const bar = { name: skill.name, competencyLevels, saveSelfRating: () => {} };
  return (
    <>
      <RatingBar {...bar} />
      <RatingBar {...bar} isManagerView existingRating={4} learnerLevel={2} />
      {Object.values(CareerProgressionStatus).map((careerProgressionStatus) => (
        <MySkillsWidgetRoleTile
          key={careerProgressionStatus}
          navigation={navigation}
          roleDetails={{
            role: careerProgressionStatus === CareerProgressionStatus.APPROVED ? skill.name : 'Technician',
            roleScore: 72.6,
            careerProgressionStatus,
          }}
        />
      ))}
      <AppButton buttonNeutral title={mySkills.selfRating} onPress={() => rating.current?.open()} />
      <SkillAssessmentActionPopup
        ref={rating}
        isSelfRating
        headingText={mySkills.selfRating}
        primaryButtonText={common.submit}
        secondaryButtonText={mySkills.skipForNow}
        onPressSecondaryButton={() => rating.current?.close()}
        themeColor={CurrentTheme.Theme.PRIMARYCOLOR}
        skill={skill}
        competencyLevels={competencyLevels}
      />
    </>
  );
}

export const assessmentPieces: GallerySection = { title: 'Skill assessments', Content: AssessmentPieces };
