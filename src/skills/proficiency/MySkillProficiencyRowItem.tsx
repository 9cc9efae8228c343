import { memo } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { getProficiencyLevel } from '../../models/getProficiencyLevel';
import { AppText, TextType } from '../../ui/AppText';
import { AppAnimatedImage } from '../../ui/pictures/AppAnimatedImage';
import { SVGView } from '../../ui/pictures/SVGView';
import { CARD_RADIUS, raisedCard } from '../../ui/raisedCard';
import { Touchable } from '../../ui/Touchable';
import { MySkillCategoryTagView } from '../MySkillCategoryTagView';
import { SkillOriginTag } from '../SkillOriginTag';
import { AssessmentButton } from './AssessmentButton';
import { getAssessmentAction } from './assessmentAction';
import type { ProficiencySkill } from './requests';

interface MySkillProficiencyRowItemProps {
  rowData: ProficiencySkill;
  onPress: (skill: ProficiencySkill) => void;
  createSkillAssesment: (skill: ProficiencySkill) => void;
  /** The card is in a row; otherwise it fills its column. */
  horizontal?: boolean;
  /** Pressing the card does not open the skill. */
  isShowEnrolledSkill?: boolean;
}

const RecommendedRibbon = () => (
  <View style={styles.ribbonPlace}>
    <View style={styles.ribbon}>
      <SVGView source={SvgAssets.recommendedSvg} width={20} height={15} />
      <AppText type={TextType.XSSEMIBOLD} numberOfLines={1} style={styles.ribbonText}>
        {CurrentLanguage.Language.common.recommendedText}
      </AppText>
    </View>
    <SVGView source={SvgAssets.bannerSvg} width={10} height={7} fill="#C1B0FF" />
  </View>
);

/** A card for one of the learner's skills, with the level reached and a button to be assessed. */
export const MySkillProficiencyRowItem = memo(function MySkillProficiencyRowItem(
  props: MySkillProficiencyRowItemProps,
) {
  const { rowData: skill, onPress, createSkillAssesment, horizontal = false, isShowEnrolledSkill } = props;
  const { currentProficiencyLevel, proficiencyScaleLevels, programCategoryName } = skill;
  const action = getAssessmentAction(skill);
  return (
    <View style={[styles.card, horizontal ? styles.inRow : styles.inGrid]}>
      <Touchable
        rippleInForeground
        disabled={isShowEnrolledSkill}
        onPress={() => onPress(skill)}
        style={styles.press}
        testID="skill-row"
      >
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
          <AppText
            type={TextType.SEMIBOLD}
            numberOfLines={2}
            lineHeight={18}
            style={styles.name}
            testID="skill-name"
          >
            {skill.skillName}
          </AppText>
          {programCategoryName ? (
            <MySkillCategoryTagView isMetaMindset programCategoryName={programCategoryName} />
          ) : null}
          <View style={styles.level}>
            <AppText type={TextType.XSNORMAL} style={styles.levelLabel}>
              {CurrentLanguage.Language.mySkills.currentLevel}
            </AppText>
            <AppText type={TextType.SSEMIBOLD} numberOfLines={1} style={styles.levelText}>
              {getProficiencyLevel(currentProficiencyLevel, proficiencyScaleLevels)}
            </AppText>
          </View>
        </View>
      </Touchable>
      <View style={styles.foot}>
        {action && <AssessmentButton action={action} onPress={() => createSkillAssesment(skill)} />}
      </View>
      {skill.isAIRecommendedSkill === true && <RecommendedRibbon />}
    </View>
  );
});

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
  details: { gap: 4, padding: 10, paddingBottom: 6 },
  name: { minHeight: 36, color: Theme.TEXTCOLOR },
  level: { marginTop: 6, gap: 2 },
  levelLabel: { color: Theme.TEXTCOLORTWO },
  levelText: { color: Theme.TEXTCOLOR },
  // As high as the assessment button, so that cards with and without one line up.
  foot: { minHeight: 48, paddingBottom: 10, justifyContent: 'center' },
  ribbonPlace: { position: 'absolute', top: 8, start: -4, pointerEvents: 'none' },
  ribbon: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    minWidth: 125,
    paddingVertical: 4,
    paddingHorizontal: 8,
    borderTopStartRadius: 4,
    borderTopEndRadius: 4,
    borderBottomEndRadius: 4,
    backgroundColor: '#5D38DF',
  },
  ribbonText: { flexShrink: 1, color: Theme.WHITE },
});
