import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import type { SkillRecord } from '../../models/Skill';
import { AppText, TextType } from '../../ui/AppText';
import { AppAnimatedImage } from '../../ui/pictures/AppAnimatedImage';
import { AppImage } from '../../ui/pictures/AppImage';
import { CARD_RADIUS, raisedCard } from '../../ui/raisedCard';
import { Touchable } from '../../ui/Touchable';
import { MySkillCategoryTagView } from '../MySkillCategoryTagView';
import { SkillOriginTag } from '../SkillOriginTag';
import { MySkillLevelRatingView } from './MySkillLevelRatingView';
import { SkillAssessmentButton, type SkillAssessmentButtonProps } from './SkillAssessmentButton';

interface MySkillRowItemProps extends Omit<SkillAssessmentButtonProps, 'skill'> {
  rowData: SkillRecord;
  onPress: () => void;
  /** `isPinned` is the state before the press. */
  setSkillPinning: (skillId: number, isPinned: boolean) => void;
  /** The card is in a row; otherwise it fills its column. */
  horizontal?: boolean;
}

/** A card for one of the learner's skills, with the level reached or a button to get a first score. */
export function MySkillRowItem(props: MySkillRowItemProps) {
  const { rowData: skill, onPress, setSkillPinning, horizontal = false, ...assessment } = props;
  const { programCategoryName } = skill;
  // Without a score, the server may send -1.
  const score = Number(skill.currentSkillScore);
  const name = skill.name ?? '';
  const skillId = skill.skillId ?? 0;
  const isSkillPinned = skill.isSkillPinned === true;
  const { mySkills } = CurrentLanguage.Language;
  const { PRIMARYCOLOR, TEXTCOLORTWO } = CurrentTheme.Theme;
  const { progressPercentage } = skill.progress ?? {};
  const isGrowth = ApplicationSettingsHelper.isLXPGrowthEnabled && Boolean(skill.competencyLevel);
  return (
    <View style={[styles.card, horizontal ? styles.inRow : styles.inGrid]}>
      <Touchable rippleInForeground onPress={onPress} style={styles.press} testID="skill-row">
        <View>
          <AppAnimatedImage
            uri={skill.imageUrl}
            thumbnail={ImageAssets.placeholderImage}
            containerStyle={styles.poster}
            pictureStyles={[styles.picture, { aspectRatio: AppHelper.skillListingItemImageRatio }]}
          />
          <SkillOriginTag enrollmentType={skill.enrollmentType} />
        </View>
        <View style={styles.details}>
          <AppText type={TextType.SEMIBOLD} numberOfLines={2} lineHeight={18} style={styles.name}>
            {name}
          </AppText>
          {programCategoryName ? <MySkillCategoryTagView programCategoryName={programCategoryName} /> : null}
        </View>
      </Touchable>
      <View style={styles.foot}>
        {isGrowth && (
          <MySkillLevelRatingView
            competencyLevel={skill.competencyLevel ?? 0}
            progress={progressPercentage ?? 0}
          />
        )}
        {!isGrowth && score > 0 && (
          <AppText type={TextType.SMEDIUM} style={styles.score}>
            {`${fillTerms(mySkills.skillScore)}: ${Math.round(score)}`}
          </AppText>
        )}
        <SkillAssessmentButton {...assessment} skill={skill} />
      </View>
      <View style={styles.pinPlace}>
        <AppImage
          fontIcon
          source={ImageAssets.pinSVG}
          size={16}
          tintColor={isSkillPinned ? PRIMARYCOLOR : TEXTCOLORTWO}
          onPress={() => setSkillPinning(skillId, isSkillPinned)}
          containerStyle={styles.pin}
          accessibilityLabel={`${isSkillPinned ? mySkills.unpinSkill : mySkills.pinSkill}: ${name}`}
          testID={`skill-pin-${skillId}`}
        />
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: raisedCard,
  inRow: { width: 200 },
  inGrid: { width: '100%', flexGrow: 1 },
  press: {
    flexGrow: 1,
    borderTopStartRadius: CARD_RADIUS,
    borderTopEndRadius: CARD_RADIUS,
    overflow: 'hidden',
  },
  poster: { width: '100%', backgroundColor: Theme.GREY2 },
  picture: { width: '100%', height: undefined, borderRadius: 0 },
  details: { gap: 4, padding: 10 },
  name: { minHeight: 36, color: Theme.TEXTCOLOR },
  foot: { minHeight: 44, gap: 4, paddingHorizontal: 10, paddingBottom: 10, justifyContent: 'center' },
  score: { textAlign: 'center', color: Theme.TEXTCOLORTWO },
  // The pin is beside the card's pressable area, not in it: screen readers don't find nested buttons.
  pinPlace: { position: 'absolute', top: 8, end: 8 },
  pin: {
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 15,
    backgroundColor: Theme.WHITE,
  },
});
