import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { readableOn } from '../../core/theme/readableOn';
import { AppText, TextType } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';
import { getValidLevelInfo } from './SkillAssessmentRequestHelper';

interface LevelBadgeProps {
  /** 0 if not rated. */
  level: number;
  colors: readonly string[];
}

/** Shows a rating's level in that level's colour. */
export function LevelBadge({ level, colors }: LevelBadgeProps) {
  const { levelText, levelBg } = getValidLevelInfo(level, colors);
  const { COREGREY1, GREY19, LIGHTGREY3 } = CurrentTheme.Theme;
  const isRated = level > 0;
  const color = readableOn(levelBg, isRated ? COREGREY1 : LIGHTGREY3);
  return (
    <View style={[styles.badge, { backgroundColor: levelBg }]}>
      <AppImage
        fontIcon
        renderOnlyIcon
        source={ImageAssets.level}
        size={18}
        tintColor={isRated ? color : GREY19}
      />
      <AppText type={TextType.XSSEMIBOLD} style={{ color }}>
        {fillTerms(CurrentLanguage.Language.mySkills.levelWithNumber, { level: levelText })}
      </AppText>
    </View>
  );
}

const styles = AppStyleSheet.create({
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    minWidth: 80,
    minHeight: 24,
    paddingHorizontal: 6,
    borderRadius: 4,
  },
});
