import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppImage } from '../../ui/pictures/AppImage';
import { AppSVG } from '../../ui/pictures/AppSVG';
import { raisedCard } from '../../ui/raisedCard';
import { SeekBar } from '../../ui/SeekBar';
import { Touchable } from '../../ui/Touchable';
import type { CompetencyLevel } from '../skillRequests';
import { CompetencyLevelInfoPopup } from './CompetencyLevelInfoPopup';
import { LevelBadge } from './LevelBadge';
import { getRatingGradientBarColors, getValidLevelInfo } from './SkillAssessmentRequestHelper';

interface RatingBarProps {
  /** The skill's name. */
  name: string;
  competencyLevels: readonly CompetencyLevel[];
  /** A rating given earlier. The bar starts with it, and reports it once through `saveSelfRating`. */
  existingRating?: number;
  /** For managers: the level that the reportee gave the skill. */
  learnerLevel?: number;
  isManagerView?: boolean;
  isShadow?: boolean;
  /** Called with every chosen level; 0 withdraws the rating. */
  saveSelfRating: (level: number) => void;
}

/** With more levels, there is only room for their numbers below the bar. */
const MOST_NAMED_LEVELS = 6;
const HANDLE = 15;
const MARKER = 20;

/** Rates a skill by a drag, a tap or the arrow keys. */
export function RatingBar(props: RatingBarProps) {
  const { name, competencyLevels, isManagerView = false } = props;
  const count = competencyLevels.length;
  const learnerLevel = props.learnerLevel ?? 0;
  const lastRating = props.existingRating ?? 0;
  // The scale may have had more levels when the rating was given: the skill then has to be rated again.
  const existingRating = lastRating > count ? 0 : lastRating;
  const [rating, setRating] = useState(existingRating);
  /** The handle's position during a drag, which may be between two levels; null without a drag. */
  const [place, setPlace] = useState<number | null>(null);
  const held = useRef<number | null>(null);
  const levelInfo = useRef<ModalBoxHandle>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only on mount
  useEffect(() => {
    if (existingRating > 0) props.saveSelfRating(existingRating);
  }, []);

  const colors = getRatingGradientBarColors(count > 0 ? count + 1 : 6);
  const { mySkills } = CurrentLanguage.Language;
  const nameOf = (level: number) =>
    level === 0 ? mySkills.notRated : fillTerms(mySkills.levelWithNumber, { level });

  const choose = (level: number) => {
    setRating(level);
    props.saveSelfRating(level);
  };
  const hold = (at: number | null) => {
    held.current = at;
    setPlace(at);
  };
  const move = (to: number) => (held.current === null ? choose(Math.round(to)) : hold(to));
  const letGo = () => {
    // A handle dropped halfway between two levels chooses the lower one.
    if (held.current !== null) choose(Math.max(0, Math.ceil(held.current - 0.5)));
    hold(null);
  };

  const partOf = (level: number) => (count > 0 ? level / count : 0);
  const { PALEGREYTHREE } = CurrentTheme.Theme;
  const fill = rating > 0 ? colors.slice(0, rating + 1) : [PALEGREYTHREE, PALEGREYTHREE];
  const renderTrack = (_: number, width: number) => (
    <>
      <View style={styles.track}>
        <LinearGradient
          colors={(LocalesHelper.isRTL() ? [...fill].reverse() : fill) as [string, string]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={[styles.fill, { width: partOf(rating) * width }]}
        />
      </View>
      {learnerLevel > 0 && learnerLevel <= count && (
        <AppSVG
          source={SvgAssets.learnerRating}
          width={MARKER}
          height={26}
          containerStyle={[styles.marker, { start: partOf(learnerLevel) * width - MARKER / 2 }]}
        />
      )}
      <View style={[styles.handle, { start: partOf(place ?? rating) * width - HANDLE / 2 }]} />
    </>
  );

  // Each label is centred below its level, so the bar starts and ends half a label from the edges.
  const inset = `${50 / (Math.max(count, 1) + 1)}%` as const;
  return (
    <View style={[styles.card, (props.isShadow ?? true) && styles.raised]}>
      <View style={styles.head}>
        <AppText type={TextType.SEMIBOLD} numberOfLines={4} style={styles.name}>
          {name}
        </AppText>
        {isManagerView ? (
          <AppImage
            fontIcon
            source={ImageAssets.exclamationMarkSVG}
            size={18}
            tintColor={CurrentTheme.Theme.TEXTCOLORTWO}
            accessibilityLabel={mySkills.knowTheLevel}
            onPress={() => levelInfo.current?.open()}
          />
        ) : (
          <LevelBadge level={rating} colors={colors} />
        )}
      </View>
      <SeekBar
        value={rating}
        maximum={count}
        step={1}
        onHold={() => hold(rating)}
        onChange={move}
        onLetGo={letGo}
        onCancel={() => hold(null)}
        accessibilityLabel={name}
        valueText={nameOf(rating)}
        renderTrack={renderTrack}
        style={{ marginHorizontal: inset }}
      />
      <View style={styles.labels}>
        {Array.from({ length: count + 1 }, (_, level) => (
          <Touchable
            key={level}
            onPress={() => choose(level)}
            accessibilityLabel={nameOf(level)}
            tabIndex={-1}
            style={styles.label}
          >
            <View style={styles.tick} />
            <AppText
              type={TextType.XSNORMAL}
              numberOfLines={2}
              maxFontSizeMultiplier={1}
              style={styles.labelText}
            >
              {count > MOST_NAMED_LEVELS ? getValidLevelInfo(level, colors).levelText : nameOf(level)}
            </AppText>
          </Touchable>
        ))}
      </View>
      {isManagerView && (
        <View style={styles.ratings}>
          <View style={styles.rating}>
            <AppText type={TextType.XSNORMAL} style={styles.labelText}>
              {mySkills.reporteeRating}
            </AppText>
            <LevelBadge level={learnerLevel} colors={colors} />
          </View>
          <View style={styles.rating}>
            <AppText type={TextType.XSNORMAL} style={styles.labelText}>
              {mySkills.yourRating}
            </AppText>
            <LevelBadge level={rating} colors={colors} />
          </View>
        </View>
      )}
      {isManagerView && (
        <CompetencyLevelInfoPopup ref={levelInfo} competencyLevels={competencyLevels} isManagerAssessment />
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { gap: 6, padding: 12, borderRadius: 8, backgroundColor: Theme.WHITE },
  raised: raisedCard,
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  name: { flexShrink: 1, color: Theme.TEXTCOLOR },
  track: { height: 15, borderRadius: 4, overflow: 'hidden', backgroundColor: Theme.BORDER2 },
  fill: { height: '100%' },
  handle: {
    position: 'absolute',
    top: -10,
    width: HANDLE,
    height: 35,
    borderRadius: 4,
    backgroundColor: Theme.PALEGREYTHREE,
    shadowColor: Theme.SHADOW4,
    shadowOffset: { width: 0, height: 1 },
    shadowRadius: 4,
    shadowOpacity: 1,
    elevation: 4,
  },
  marker: { position: 'absolute', top: -18 },
  labels: { flexDirection: 'row' },
  label: { flex: 1, alignItems: 'center', gap: 2, paddingHorizontal: 3 },
  tick: { width: 3, height: 8, backgroundColor: '#F0F0F0' },
  labelText: { textAlign: 'center', color: Theme.TEXTCOLORTWO },
  ratings: { flexDirection: 'row', justifyContent: 'space-around', marginTop: 4 },
  rating: { alignItems: 'center', gap: 4 },
});
