import { useState } from 'react';
import { View } from 'react-native';
import { showSnackbar } from '../../core/notices';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { SkillRecord } from '../../models/Skill';
import { buildSettings } from '../../platform/buildSettings';
import type { GallerySection } from '../../ui/gallery/GallerySection';
import { MySkillCategoryTagView } from '../MySkillCategoryTagView';
import { MySkillsProgramCategories } from '../MySkillsProgramCategories';
import { PercentageBar } from '../PercentageBar';
import { MySkillLevelRatingView } from './MySkillLevelRatingView';
import { MySkillRowItem } from './MySkillRowItem';

const skills: SkillRecord[] = [
  {
    skillId: 1,
    name: 'Blade repair',
    programCategoryName: 'Functional Skills',
    status: 0,
    assessmentType: 4,
  },
  {
    skillId: 2,
    name: 'Leading a shift when half of the team is new',
    programCategoryName: 'Leadership Skills',
    status: 0,
    assessmentType: 1,
  },
  { skillId: 3, name: 'Spreadsheets', programCategoryName: 'Digital Tools', status: 1, assessmentType: 4 },
  { skillId: 4, name: 'Safety', programCategoryName: 'Mindsets', currentSkillScore: 72 },
];

const tell = (text: string) => () => showSnackbar({ text });
const row = { flexDirection: 'row', flexWrap: 'wrap', gap: 12 } as const;

function ClassicSkillPieces() {
  const [pinned, setPinned] = useState(4);
  const { MYSKILLLEVELBG, PRIMARYCOLOR } = CurrentTheme.Theme;
  return (
    <>
      <View style={row}>
        {skills.map((skill, index) => (
          <MySkillRowItem
            key={skill.skillId}
            horizontal
            rowData={{
              toAllowSelfAssessment: true,
              imageUrl: `${buildSettings.ASSET_STORE_URL}/covers/turbine-110${index}.svg`,
              ...skill,
              isSkillPinned: skill.skillId === pinned,
            }}
            onPress={tell('The skill')}
            setSkillPinning={(skillId, isPinned) => setPinned(isPinned ? 0 : skillId)}
            checkEvaluationAvailability={(type) => type !== 1}
            createSkillAssesment={tell('The assessment')}
            onTakeSkillAssessmentPressed={tell('Own rating')}
            navigateToEvaluationWebView={tell('Why not here')}
          />
        ))}
      </View>
      <View style={row}>
        {Object.values(MySkillsProgramCategories).map((name) => (
          <MySkillCategoryTagView key={name} programCategoryName={name} />
        ))}
        <MySkillCategoryTagView fromAppHeader programCategoryName="Mindsets" />
      </View>
      <MySkillLevelRatingView competencyLevel={2} progress={45} />
      <MySkillLevelRatingView competencyLevel={5} progress={100} />
      <View style={row}>
        {[0, 50, 100].map((percentage) => (
          <PercentageBar
            key={percentage}
            percentage={percentage}
            width={6}
            backgroundColor="grey"
            completedColor={MYSKILLLEVELBG ?? PRIMARYCOLOR}
          />
        ))}
      </View>
    </>
  );
}

export const classicSkillPieces: GallerySection = { title: 'My skills', Content: ClassicSkillPieces };
