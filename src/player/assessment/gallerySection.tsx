import { useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { showSnackbar } from '../../core/notices';
import { AppButton } from '../../ui/AppButton';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import type { GallerySection } from '../../ui/gallery/GallerySection';
import { AdaptiveAssessmentWrapper } from './AdaptiveAssessmentWrapper';
import type { AssessedSkill } from './records';

const beginner: AssessedSkill = {
  skillId: 14,
  korvalSkillId: 14,
  skillName: 'Blade repair',
  currentProficiencyLevel: 2,
  targetProficiencyLevel: 4,
};

const skills: Record<string, AssessedSkill> = {
  'Five levels': beginner,
  'A scale of its own': {
    ...beginner,
    currentProficiencyLevel: 0,
    targetProficiencyLevel: 1,
    proficiencyScaleCode: 'SAIL',
    proficiencyScaleLevels: ['Deckhand', 'Mate', 'Captain'].map((levelName, index) => ({
      levelId: index + 1,
      levelName,
    })),
  },
};

function AssessmentPieces() {
  const [skillData, setSkillData] = useState<AssessedSkill | null>(null);
  const size = useWindowDimensions();
  if (!skillData) {
    return Object.entries(skills).map(([title, skill]) => (
      <AppButton key={title} buttonNeutral title={title} onPress={() => setSkillData(skill)} />
    ));
  }
  const params = {
    skillData,
    completeSkillAssessment: async (result: object, onDone: () => void) => {
      showSnackbar({ text: JSON.stringify(result) });
      onDone();
    },
    navigateToMySkillDetail: (_: AssessedSkill, onBack: () => void) => onBack(),
  };
  const navigation = fakeNavigation({ goBack: () => setSkillData(null) });
  return (
    <View style={{ width: size.width, height: size.height, marginHorizontal: -16 }}>
      <AdaptiveAssessmentWrapper navigation={navigation} route={{ params } as any} />
    </View>
  );
}

export const assessmentPieces: GallerySection = { title: 'Adaptive assessment', Content: AssessmentPieces };
