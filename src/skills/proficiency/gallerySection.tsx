import { useRef } from 'react';
import { ScrollView, View } from 'react-native';
import { showSnackbar } from '../../core/notices';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { buildSettings } from '../../platform/buildSettings';
import { AppButton } from '../../ui/AppButton';
import { AppText } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import type { GallerySection } from '../../ui/gallery/GallerySection';
import { ReadMoreText } from '../../ui/ReadMoreText';
import { LearningContentType, type LearningItem } from '../learningItems';
import { RecommendationModuleCard } from '../RecommendationModuleCard';
import { MySkillProficiencyModal } from './MySkillProficiencyModal';
import { MySkillsEnrollmentView } from './MySkillsEnrollmentView';
import { MySkillsExploreCard } from './MySkillsExploreCard';
import { MySkillsLearningRecommendations } from './MySkillsLearningRecommendations';
import { MySkillsProgressCard } from './MySkillsProgressCard';
import { SkillExperiencePreview } from './SkillExperiencePreview';

const tell = (text: string) => () => showSnackbar({ text });

const minutes = [
  { completed: 0, target: 300 },
  { completed: 75, target: 300 },
  { completed: 300, target: 300 },
];

const items: LearningItem[] = Object.values(LearningContentType).map((learningContentType, index) => ({
  id: index,
  title: ['Checking a blade', 'What salt does to steel and how to keep it away'][index % 2],
  learningContentType,
  durationInSeconds: 60 + index * 240,
  enrollments: index * 17,
  contentImageUrl: `${buildSettings.ASSET_STORE_URL}/covers/wave-110${index}.svg`,
  providerImageUrl: index % 2 ? `${buildSettings.ASSET_STORE_URL}/partners/1.svg` : '',
}));

const text =
  'Blades turn in rain, hail and salt for twenty years. Small cracks at the front edge cost much of the energy ' +
  'before anybody sees them from the ground, so we look at them twice a year.';

const levels = ['Expert', 'Advanced', 'Intermediate', 'Emerging', 'Novice', 'Unskilled'].map(
  (label, index) => ({
    levelId: 5 - index,
    label,
    description: index === 5 ? '' : text.slice(0, 60 + index * 50),
  }),
);

function SkillPath({ title, current }: { title: string; current: number | null }) {
  const path = useRef<ModalBoxHandle>(null);
  return (
    <>
      <AppButton buttonNeutral title={title} onPress={() => path.current?.open()} />
      <MySkillProficiencyModal
        forwardedRef={path}
        data={levels}
        proficiencyLevels={{ current, target: 2, careerTarget: 5 }}
        skillName="Blade repair"
      />
    </>
  );
}

const ProficiencyPieces = () => (
  <>
    {!ApplicationSettingsHelper.isLxpEssentials && (
      <AppText>The button for the assessment belongs to another edition.</AppText>
    )}
    {minutes.map((learningMinutes) => (
      <MySkillsProgressCard
        key={learningMinutes.completed}
        skillData={{
          skillName: 'Blade repair',
          description: text,
          korvalSkillId: 7,
          proficiency: { current: 2 },
          learningMinutes,
          skillAssessmentDetails: { allowSelfEnrollment: false },
        }}
        onAssessmentClicked={tell('The assessment')}
        onProgressClicked={tell('The levels')}
      />
    ))}
    <SkillPath title="A level above the target" current={3} />
    <SkillPath title="No level yet" current={null} />
    <ScrollView horizontal>
      <View style={{ flexDirection: 'row' }}>
        {items.map((item, index) => (
          <RecommendationModuleCard
            key={item.id}
            data={item}
            index={index}
            onCardClicked={({ title }) => showSnackbar({ text: title })}
          />
        ))}
      </View>
    </ScrollView>
    <MySkillsEnrollmentView
      isHorizontal
      skillId={13}
      navigation={fakeNavigation({ navigate: tell('My enrollments') })}
    />
    <MySkillsLearningRecommendations
      skillId={14}
      navigation={fakeNavigation({ navigate: tell('All of them') })}
    />
    <ReadMoreText text={text} onReadMorePress={tell('The rest')} />
    <ReadMoreText text="A short text has no link." onReadMorePress={tell('The rest')} />
    <MySkillsExploreCard onExplore={tell('Everything')} />
    <SkillExperiencePreview variant="classic" />
    <SkillExperiencePreview variant="proficiency" />
  </>
);

export const proficiencyPieces: GallerySection = { title: 'Skill details', Content: ProficiencyPieces };
