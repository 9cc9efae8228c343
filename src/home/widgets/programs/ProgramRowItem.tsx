import { memo } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppText, TextType } from '../../../ui/AppText';
import { widgetCardStyles } from '../../../ui/cards/widgetCardStyles';
import { ProgressCircle } from '../../../ui/ProgressCircle';
import { AppAnimatedImage } from '../../../ui/pictures/AppAnimatedImage';
import { CARD_RADIUS } from '../../../ui/raisedCard';
import { Touchable } from '../../../ui/Touchable';
import type { Program } from './Program';

interface ProgramRowItemProps {
  program: Program;
  onPress: () => void;
  /** Whether the organisation shows scores. */
  showsScore?: boolean;
  /** Whether the card is in a row; otherwise it fills its column. */
  horizontal?: boolean;
}

function colorsOf(score: number) {
  const { Theme } = CurrentTheme;
  if (score <= 35) return { color: Theme.PROGRESS_RED, fill: Theme.PROGRESS_LIGHT_RED };
  if (score <= 70) return { color: Theme.PROGRESS_YELLOW, fill: Theme.PROGRESS_LIGHT_YELLOW };
  return { color: Theme.PROGRESS_GREEN, fill: Theme.PROGRESS_LIGHT_GREEN };
}

const Score = ({ score }: { score: number }) => (
  <View style={styles.score}>
    <AppText type={TextType.SMEDIUM} numberOfLines={1} style={styles.scoreLabel}>
      {fillTerms(CurrentLanguage.Language.terms.programScore)}
    </AppText>
    <ProgressCircle
      size={40}
      thickness={1.5}
      borderWidth={1}
      progress={score / 100}
      unfilledColor={CurrentTheme.Theme.WHITE}
      {...colorsOf(score)}
      showsText
      formatText={() => (
        <AppText type={TextType.XSNORMAL} style={styles.name}>
          {score}
        </AppText>
      )}
    />
  </View>
);

/** A program with the learner's score in it. */
export const ProgramRowItem = memo(function ProgramRowItem(props: ProgramRowItemProps) {
  const { program, onPress, showsScore = false, horizontal = false } = props;
  const { conditionalSkillFull, conditionalSkillsFull } = CurrentLanguage.Language.terms;
  const term = program.skillCount === 1 ? conditionalSkillFull : conditionalSkillsFull;
  const score = Number(program.programScore ?? 0);
  const hasScore = showsScore && score > 0;
  return (
    <Touchable
      rippleInForeground
      onPress={onPress}
      style={[widgetCardStyles.card, horizontal ? styles.inRow : styles.inGrid, hasScore && styles.withScore]}
    >
      <AppAnimatedImage
        uri={program.posterImage}
        thumbnail={ImageAssets.placeholderImage}
        containerStyle={styles.poster}
        pictureStyles={styles.picture}
      />
      <View style={styles.details}>
        <AppText type={TextType.SEMIBOLD} numberOfLines={2} lineHeight={18} style={styles.name}>
          {program.name}
        </AppText>
        {hasScore && <Score score={score} />}
        <AppText type={TextType.SMEDIUM} numberOfLines={1} style={styles.skills}>
          {`${program.skillCount} ${fillTerms(term)}`}
        </AppText>
      </View>
    </Touchable>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  inRow: { width: 200 },
  inGrid: { width: '100%', flexGrow: 1 },
  withScore: { minHeight: 260 },
  poster: {
    width: '100%',
    aspectRatio: 1.5,
    overflow: 'hidden',
    borderTopStartRadius: CARD_RADIUS,
    borderTopEndRadius: CARD_RADIUS,
    backgroundColor: Theme.GREY2,
  },
  picture: { width: '100%', height: '100%', borderRadius: 0, resizeMode: 'contain' },
  details: { flexGrow: 1, gap: 6, padding: 10 },
  name: { color: Theme.TEXTCOLOR },
  score: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  scoreLabel: { flexShrink: 1, color: Theme.TEXTCOLORTWO },
  skills: { marginTop: 'auto', color: Theme.PRIMARYCOLOR },
});
