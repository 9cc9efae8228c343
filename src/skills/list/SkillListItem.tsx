import { memo } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import type { Skill } from '../../models/Skill';
import { loadable } from '../../shell/loadable';
import { useLazyBox } from '../../shell/useLazyBox';
import { AppTag } from '../../ui/AppTag';
import { AppText, TextType } from '../../ui/AppText';
import { widgetCardStyles } from '../../ui/cards/widgetCardStyles';
import { AppAnimatedImage } from '../../ui/pictures/AppAnimatedImage';
import { AppImage } from '../../ui/pictures/AppImage';
import { progressProps } from '../../ui/progressProps';
import { CARD_RADIUS } from '../../ui/raisedCard';
import { Touchable } from '../../ui/Touchable';
import { textScale } from '../../ui/textScale';
import { skillProgressText } from './skillProgressText';

const loadScores = async () => (await import('./SkillScorePopup')).SkillScorePopup;
const ScorePopup = loadable<any>(loadScores, { isQuiet: true });

const CARD_WIDTH = 200;

interface SkillListItemProps {
  rowData: Skill;
  onPress: () => void;
  /** The card is in a row; otherwise it fills its column. */
  horizontal?: boolean;
  /** Shows only the picture and the score. */
  showOnlyImage?: boolean;
  showProgramName?: boolean;
}

function Details({ skill, showProgramName }: { skill: Skill; showProgramName: boolean }) {
  return (
    <View style={styles.details}>
      <AppText type={TextType.SEMIBOLD} numberOfLines={2} lineHeight={18} style={styles.name}>
        {skill.name}
      </AppText>
      {showProgramName && (
        <View style={styles.program}>
          {skill.programName !== '' && (
            <AppTag
              text={skill.programName}
              textType={TextType.XSMEDIUM}
              textStyle={styles.programText}
              ctrStyle={styles.programTag}
            />
          )}
        </View>
      )}
      <View style={styles.progress}>
        <AppText type={TextType.SMEDIUM} numberOfLines={1} style={styles.modules}>
          {skillProgressText(skill)}
        </AppText>
        {skill.competencyLevel !== 0 && (
          <AppText type={TextType.XSMEDIUM} numberOfLines={1} style={styles.level}>
            {skill.competencyLevelName}
          </AppText>
        )}
      </View>
    </View>
  );
}

const CompletionBar = ({ percentage }: { percentage: number }) => (
  <View style={styles.track} {...progressProps(percentage / 100)}>
    <View style={[styles.done, percentage > 98 && styles.whole, { width: `${percentage}%` }]} />
  </View>
);

function ScoreBadge({ score, onPress }: { score: number; onPress: () => void }) {
  const label = fillTerms(CurrentLanguage.Language.skills.skillScore);
  const rounded = Math.round(score);
  return (
    <Touchable
      onPress={onPress}
      hitSlop={{ top: 12 }}
      accessibilityLabel={`${rounded} ${label}`}
      style={styles.badge}
    >
      <AppText type={TextType.SSEMIBOLD} lineHeight={15} style={styles.score}>
        {rounded}
      </AppText>
      <View style={styles.scoreLabel}>
        <AppText type={TextType.XSMEDIUM} lineHeight={13} style={styles.scoreText}>
          {label}
        </AppText>
        <AppImage
          fontIcon
          renderOnlyIcon
          directionSense
          source={ImageAssets.rightArrowSVG}
          size={10}
          tintColor={CurrentTheme.Theme.TEXTCOLORELEVEN}
        />
      </View>
    </Touchable>
  );
}

/** A card for a skill, with the learner's progress. */
export const SkillListItem = memo(function SkillListItem(props: SkillListItemProps) {
  const {
    rowData: skill,
    onPress,
    horizontal = false,
    showOnlyImage = false,
    showProgramName = true,
  } = props;
  const popup = useLazyBox(loadScores);
  const posterBox = { aspectRatio: AppHelper.skillListingItemImageRatio };
  const { skillScore } = skill.scores;
  return (
    <View style={[widgetCardStyles.card, horizontal ? styles.inRow : styles.inGrid]}>
      <Touchable
        rippleInForeground
        onPress={onPress}
        accessibilityLabel={showOnlyImage ? skill.name : undefined}
        style={styles.press}
      >
        <AppAnimatedImage
          uri={skill.posterImage}
          thumbnail={ImageAssets.placeholderImage}
          containerStyle={[styles.poster, posterBox, showOnlyImage && styles.alone]}
          pictureStyles={styles.picture}
        />
        {!showOnlyImage && (
          <>
            <Details skill={skill} showProgramName={showProgramName} />
            <CompletionBar percentage={skill.completionPercentage} />
          </>
        )}
      </Touchable>
      {skillScore > 0 && (
        // The score is beside the pressable area, not in it: screen readers don't find nested buttons.
        <View style={[styles.overPoster, posterBox, showOnlyImage && styles.alone]}>
          <ScoreBadge score={skillScore} onPress={popup.open} />
        </View>
      )}
      {popup.isNeeded && <ScorePopup ref={popup.ref} scores={skill.scores} />}
    </View>
  );
});

const { Theme } = CurrentTheme;

const BAR_HEIGHT = 5;
const BAR_RADIUS = 9;

const styles = AppStyleSheet.create({
  inRow: { width: CARD_WIDTH },
  inGrid: { width: '100%', flexGrow: 1 },
  press: { flexGrow: 1, borderRadius: CARD_RADIUS, overflow: 'hidden' },
  poster: {
    width: '100%',
    overflow: 'hidden',
    borderTopStartRadius: CARD_RADIUS,
    borderTopEndRadius: CARD_RADIUS,
    backgroundColor: Theme.GREY2,
  },
  alone: { borderRadius: CARD_RADIUS, overflow: 'hidden' },
  picture: { width: '100%', height: '100%', borderRadius: 0, resizeMode: 'contain' },
  details: { flexGrow: 1, gap: 6, padding: 10 },
  name: { height: 38 * textScale(), color: Theme.TEXTCOLOR },
  // As high as the program tag, so that cards with and without one line up.
  program: { height: 20 * textScale() },
  programTag: {
    maxWidth: '100%',
    height: 20,
    paddingVertical: 0,
    paddingHorizontal: 8,
    backgroundColor: ColorHelper(Theme.GREY).alpha(0.2).css(),
  },
  programText: { color: Theme.TEXTCOLOREIGHT },
  // A long text wraps and takes a line of its own.
  progress: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 6,
  },
  modules: { color: Theme.PRIMARYCOLOR },
  level: { color: Theme.TEXTCOLORTWO },
  track: {
    height: BAR_HEIGHT,
    overflow: 'hidden',
    borderBottomStartRadius: BAR_RADIUS,
    borderBottomEndRadius: BAR_RADIUS,
    backgroundColor: Theme.BORDER3,
  },
  done: {
    height: BAR_HEIGHT,
    borderTopEndRadius: BAR_RADIUS,
    borderBottomStartRadius: BAR_RADIUS,
    borderBottomEndRadius: BAR_RADIUS,
    backgroundColor: Theme.SUCCESS,
  },
  whole: { borderTopEndRadius: 0 },
  overPoster: {
    position: 'absolute',
    top: 0,
    start: 0,
    end: 0,
    justifyContent: 'flex-end',
    pointerEvents: 'box-none',
  },
  badge: {
    alignItems: 'flex-end',
    paddingVertical: 2,
    paddingHorizontal: 10,
    // Keeps the score readable on any picture.
    backgroundColor: ColorHelper(Theme.WHITE).alpha(0.85).css(),
  },
  score: { color: Theme.TEXTCOLOR },
  scoreLabel: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  scoreText: { color: Theme.TEXTCOLORELEVEN },
});
