import { memo } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readNumber } from '../../core/lib/readValues';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { PictureOrPlaceholder } from '../../ui/cards/PictureOrPlaceholder';
import { AppImage } from '../../ui/pictures/AppImage';
import { raisedCard } from '../../ui/raisedCard';
import { Touchable } from '../../ui/Touchable';
import { hasLargeTexts } from '../../ui/textScale';
import { convertHoursToLearningHoursCompleted } from '../journeyTexts';
import type { JourneySkill } from '../requests';
import { JourneyTimelineConstants as Sizes } from '../timeline/JourneyTimelineConstants';

const BAR = 60;

export function getColorVariation(value: number): string {
  const { ALERT, SUCCESS, WARNING } = CurrentTheme.Theme;
  if (value <= 35) return ALERT;
  return value > 70 ? SUCCESS : WARNING;
}

function Score(skill: JourneySkill) {
  const currentSkillScore = readNumber(skill.currentSkillScore, 0);
  const initialSkillScore = readNumber(skill.initialSkillScore, 0);
  const change = currentSkillScore - initialSkillScore;
  const hasChanged = Math.abs(change) >= 1;
  const color = change < 0 ? CurrentTheme.Theme.ALERT : getColorVariation(currentSkillScore);
  return (
    <View style={styles.block}>
      <AppText type={TextType.XSNORMAL} numberOfLines={2} style={styles.label}>
        {fillTerms(CurrentLanguage.Language.adaptiveJourney.skillScore)}
      </AppText>
      <View style={styles.line}>
        <AppText type={TextType.BOLD} style={styles.text}>
          {Math.round(currentSkillScore)}
        </AppText>
        {hasChanged && (
          <AppText type={TextType.XSSEMIBOLD} style={{ color }}>
            {`${change < 0 ? '▼' : '▲'} ${Math.round(Math.abs(change))}`}
          </AppText>
        )}
      </View>
      {hasChanged && (
        <AppText type={TextType.XXSNORMAL} numberOfLines={2} style={styles.label}>
          {CurrentLanguage.Language.journey.comparedToStart}
        </AppText>
      )}
    </View>
  );
}

function Hours(skill: JourneySkill) {
  const completedLearningHours = readNumber(skill.completedLearningHours, 0);
  const targetLearningHours = readNumber(skill.targetLearningHours, 0);
  const share = targetLearningHours > 0 ? Math.min(1, completedLearningHours / targetLearningHours) : 0;
  const color = getColorVariation(share * 100);
  const hours = (value: number) => String(convertHoursToLearningHoursCompleted(value)).trim();
  return (
    <View style={styles.block}>
      <AppText type={TextType.XSNORMAL} numberOfLines={2} style={styles.label}>
        {CurrentLanguage.Language.adaptiveJourney.learningHours}
      </AppText>
      <AppText type={TextType.SNORMAL} numberOfLines={2} style={styles.text}>
        <AppText type={TextType.SBOLD}>{hours(completedLearningHours)}</AppText>
        {` / ${hours(targetLearningHours)}`}
      </AppText>
      <View style={[styles.track, { backgroundColor: ColorHelper(color).alpha(0.2).css() }]}>
        <View style={[styles.bar, { width: share * BAR, backgroundColor: color }]} />
      </View>
    </View>
  );
}

/** One skill with its score and hours. */
export const AdaptiveJourneyMoreSkillItem = memo(function AdaptiveJourneyMoreSkillItem({
  skill,
  onPress,
}: {
  skill: JourneySkill;
  onPress: () => void;
}) {
  return (
    <Touchable onPress={onPress} style={styles.card}>
      <View style={styles.picture}>
        <PictureOrPlaceholder url={skill.imageUrl} style={styles.fill} containerStyle={styles.fill} />
      </View>
      <View style={styles.content}>
        <View style={styles.line}>
          <AppText type={TextType.SEMIBOLD} numberOfLines={2} style={styles.name}>
            {skill.name}
          </AppText>
          <AppImage
            fontIcon
            renderOnlyIcon
            directionSense
            source={ImageAssets.rightArrowSVG}
            size={12}
            tintColor={CurrentTheme.Theme.BLACK}
          />
        </View>
        <View style={[styles.line, styles.blocks]}>
          <Score {...skill} />
          <Hours {...skill} />
        </View>
      </View>
    </Touchable>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: {
    ...raisedCard,
    flexDirection: 'row',
    minHeight: Sizes.EXPLORE_MORE_SKILL_ITEM_HEIGHT,
    marginHorizontal: 16,
    marginBottom: Sizes.EXPLORE_MORE_SKILL_ITEM_SEPARATOR,
    overflow: 'hidden',
  },
  picture: { width: Sizes.EXPLORE_MORE_SKILL_ITEM_HEIGHT },
  fill: { width: '100%', height: '100%' },
  content: { flex: 1, gap: 10, padding: 12 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  blocks: { flexWrap: 'wrap', alignItems: 'flex-start', gap: 12, marginTop: 'auto' },
  block: { flex: 1, minWidth: hasLargeTexts() ? '100%' : 0, gap: 2 },
  name: { flex: 1, color: Theme.TEXTCOLOR },
  label: { color: Theme.TEXTCOLORTWO },
  text: { color: Theme.TEXTCOLOR },
  track: { width: BAR, height: 6, marginTop: 4, borderRadius: 3, overflow: 'hidden' },
  bar: { height: '100%', borderRadius: 3 },
});
