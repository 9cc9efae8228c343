import { View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { Utilities } from '../../../core/utilities/Utilities';
import { AppText } from '../../../ui/AppText';
import { AppImage } from '../../../ui/pictures/AppImage';
import { Touchable } from '../../../ui/Touchable';
import { type CoachedSkill, skillNameOf } from './PerformanceCoachingContext';

interface PerformanceCoachingSkillRowItemProps {
  skill: CoachedSkill;
  selectedSkills: CoachedSkill[];
  otherClassificationSkills: CoachedSkill[];
  onSelectSkill: (skill: CoachedSkill) => void;
}

/** A skill to tick, either as a strength or as an opportunity. */
export function PerformanceCoachingSkillRowItem(props: PerformanceCoachingSkillRowItemProps) {
  const { skill, selectedSkills, otherClassificationSkills, onSelectSkill } = props;
  const isIn = (skills: CoachedSkill[]) => skills.some(({ skillId }) => skillId === skill.skillId);
  const isDisabled = isIn(otherClassificationSkills);
  const isTicked = isDisabled || isIn(selectedSkills);
  return (
    <Touchable
      accessibilityRole="checkbox"
      aria-checked={isTicked}
      disabled={isDisabled}
      onPress={() => onSelectSkill(skill)}
      hitSlop={{ top: 4, bottom: 4 }}
      style={[styles.row, isDisabled && styles.off]}
      testID={`coaching-skill-${skill.skillId}`}
    >
      <View style={styles.mark}>
        {isTicked ? (
          <AppImage
            fontIcon
            renderOnlyIcon
            source={ImageAssets.checkBoxCheckedSquare}
            size={24}
            tintColor={Theme.SUCCESS}
          />
        ) : (
          <View style={styles.square} />
        )}
      </View>
      <AppText numberOfLines={1} style={styles.name}>
        {Utilities.capitalizeFirstLetter(skillNameOf(skill))}
      </AppText>
    </Touchable>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 36 },
  off: { opacity: 0.3 },
  mark: { width: 35 },
  square: { width: 20, height: 20, margin: 2, borderWidth: 1, borderRadius: 3, borderColor: Theme.BORDER6 },
  name: { flex: 1, color: Theme.BLACK },
});
