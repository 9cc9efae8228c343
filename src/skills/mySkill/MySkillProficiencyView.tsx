import { useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { type SvgAsset, SvgAssets } from '../../core/theme/SvgAssets';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppTooltip } from '../../ui/dialogs/AppTooltip';
import { plainText } from '../../ui/html/plainText';
import { SVGView } from '../../ui/pictures/SVGView';
import { textScale } from '../../ui/textScale';
import { textTypeStyle } from '../../ui/textStyles';
import { PercentageBar } from '../PercentageBar';
import { doneAfter, type Growth, levelWithPercentage, percentageOf } from './growthPath';
import type { LevelEntry } from './levelEntries';

type LevelId = number | null | undefined;

interface MySkillProficiencyViewProps {
  /** The levels, in the order in which they are drawn from top to bottom. */
  proficiency: LevelEntry[];
  onLevelChange: (level: LevelEntry) => void;
  /** The id of a level; 0 or nothing if not set. The same goes for the next two. */
  currentProficiencyLevel?: LevelId;
  targetProficiencyLevel?: LevelId;
  careerTargetLevel?: LevelId;
  /** The learner's progress, which fills the path between the levels. */
  progress?: Growth | null;
}

interface Marker {
  icon: SvgAsset;
  text: string;
  levelId: LevelId;
}

const SMALL_LINE = Math.ceil(textTypeStyle(TextType.XSMEDIUM).fontSize * 1.4);
/** Long names take two small lines, and the button has 3 points above and below them. */
const BUTTON = Math.max(36, 2 * SMALL_LINE * textScale() + 6);
const PATH = 50;
const STEP = BUTTON + PATH;
const MARKER = 20;
const BUBBLE = 20;
const BEAK = 10;

function markersOf(props: MySkillProficiencyViewProps): Marker[] {
  const { currentLevel, targetLevel, careerTarget } = CurrentLanguage.Language.mySkills;
  return [
    { icon: SvgAssets.mySkillLocation, text: currentLevel, levelId: props.currentProficiencyLevel },
    { icon: SvgAssets.mySkillFlag, text: targetLevel, levelId: props.targetProficiencyLevel },
    { icon: SvgAssets.careerFlag, text: careerTarget, levelId: props.careerTargetLevel },
  ];
}

interface PathProps {
  levelId: number;
  progress?: Growth | null;
}

/** The line from one level to the next, filled with the learner's progress. */
function Path({ levelId, progress }: PathProps) {
  const { MYSKILLLEVELBG } = CurrentTheme.Theme;
  return (
    <View style={styles.path}>
      {progress ? (
        <PercentageBar
          percentage={doneAfter(levelId, progress)}
          width={6}
          backgroundColor="grey"
          completedColor={MYSKILLLEVELBG}
        />
      ) : (
        <View style={styles.emptyPath} />
      )}
      {progress && levelWithPercentage(progress) === levelId && (
        <View style={[styles.bubble, { top: (percentageOf(progress) / 100) * (PATH - BUBBLE) }]}>
          <View style={styles.bubbleBeak} />
          <AppText type={TextType.XSBOLD} style={styles.onBlue}>{`${percentageOf(progress)}%`}</AppText>
        </View>
      )}
    </View>
  );
}

interface DescriptionProps {
  text: string;
  /** The index of the level described. */
  position: number;
  count: number;
}

/** The text beside a level. A long one starts higher up, so that it stays within the ladder. */
function Description({ text, position, count }: DescriptionProps) {
  const [height, setHeight] = useState(0);
  const top = Math.min(position * STEP, Math.max(0, count * STEP - PATH - height));
  return (
    <View
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      style={[styles.description, { marginTop: top }]}
    >
      <View style={[styles.beak, { top: position * STEP - top + (BUTTON - BEAK) / 2 }]} />
      <AppText type={TextType.SNORMAL} style={styles.onBlue}>
        {text}
      </AppText>
    </View>
  );
}

interface LevelProps {
  entry: LevelEntry;
  markers: Marker[];
  /** Space for the most markers that any level has, so that all buttons are aligned. */
  markersWidth: number;
  isNumbered: boolean;
  onPress: () => void;
}

const Level = ({ entry, markers, markersWidth, isNumbered, onPress }: LevelProps) => (
  <View style={styles.level}>
    <View style={[styles.markers, { width: markersWidth }]}>
      {markers.map(({ icon, text }) => (
        <SVGView key={text} source={icon} width={MARKER} height={MARKER} aria-label={text} />
      ))}
    </View>
    <AppButton
      buttonNeutral
      title={entry.level}
      numberOfLines={2}
      onPress={onPress}
      aria-expanded={entry.selected === true}
      // From this scale on, the button no longer grows with its text.
      textType={
        entry.level.length > (isNumbered || textScale() > 1.5 ? 8 : 12) ? TextType.XSMEDIUM : TextType.SMEDIUM
      }
      textStyle={entry.currentProficiencyLevel ? styles.onBlue : styles.levelText}
      containerStyle={[
        styles.button,
        isNumbered && styles.numbered,
        entry.currentProficiencyLevel && styles.current,
        entry.selected && styles.selected,
      ]}
    />
  </View>
);

const Legend = ({ markers }: { markers: Marker[] }) => (
  <View style={styles.legend}>
    {markers.map(({ icon, text }) => (
      <View key={text} style={styles.legendItem}>
        <SVGView source={icon} width={MARKER} height={MARKER} />
        <AppText type={TextType.XSMEDIUM} style={styles.levelText}>
          {text}
        </AppText>
      </View>
    ))}
  </View>
);

/** A skill's levels as a ladder, with the learner's level and targets. A press on a level explains it. */
export function MySkillProficiencyView(props: MySkillProficiencyViewProps) {
  const { proficiency: levels, onLevelChange, progress, careerTargetLevel } = props;
  const { mySkills } = CurrentLanguage.Language;
  const markers = markersOf(props);
  const markersAt = (levelId: number) => markers.filter((marker) => marker.levelId === levelId);
  // With progress there is also a percentage, which needs the room of two markers.
  const mostMarkers = Math.max(...levels.map(({ levelId }) => markersAt(levelId).length), progress ? 2 : 1);
  const markersWidth = mostMarkers * (MARKER + 4);
  const opened = levels.findIndex(({ selected }) => selected);
  const description = plainText(levels[opened]?.description).trim();
  return (
    <View testID="proficiency-view" style={styles.container}>
      <View style={styles.header}>
        <AppText type={TextType.BOLD} accessibilityRole="header">
          {fillTerms(progress ? mySkills.skillProgress : mySkills.skillProficiency)}
        </AppText>
        <AppTooltip isAbove message={mySkills.levelInfo} color={Theme.BLACK} />
      </View>
      <View style={styles.ladder}>
        <View>
          {levels.map((entry, position) => (
            <View key={entry.levelId}>
              <Level
                entry={entry}
                markers={markersAt(entry.levelId)}
                markersWidth={markersWidth}
                isNumbered={levels.every(({ level }) => level.includes('Level'))}
                onPress={() => onLevelChange(entry)}
              />
              {position < levels.length - 1 && (
                <View style={[styles.pathPlace, { marginStart: markersWidth }]}>
                  <Path levelId={entry.levelId} progress={progress} />
                </View>
              )}
            </View>
          ))}
        </View>
        {description ? (
          <Description key={opened} text={description} position={opened} count={levels.length} />
        ) : null}
      </View>
      <Legend markers={careerTargetLevel ? markers : markers.slice(0, 2)} />
    </View>
  );
}

const { Theme } = CurrentTheme;
const pointed = {
  position: 'absolute',
  width: BEAK,
  height: BEAK,
  transform: [{ rotate: '45deg' }],
} as const;

const styles = AppStyleSheet.create({
  container: { gap: 10 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  ladder: {
    flexDirection: 'row',
    padding: 12,
    borderRadius: 8,
    backgroundColor: 'rgba(0, 0, 0, 0.05)',
  },
  level: { flexDirection: 'row', alignItems: 'center', height: BUTTON },
  markers: { flexDirection: 'row', justifyContent: 'flex-end', gap: 4, paddingEnd: 4 },
  button: {
    // Limited, to leave room for the description next to it.
    width: 100 * Math.min(textScale(), 1.5),
    height: BUTTON,
    paddingHorizontal: 2,
    borderWidth: 1,
    borderColor: Theme.TRANSPARENT,
    backgroundColor: Theme.WHITE,
    elevation: 0,
    shadowOpacity: 0,
  },
  numbered: { width: 70 },
  current: { backgroundColor: Theme.MYSKILLLEVELBG },
  selected: { borderColor: Theme.MYSKILLLEVELBG },
  levelText: { color: Theme.MYSKILLGREY },
  onBlue: { color: Theme.WHITE },
  pathPlace: { alignItems: 'center' },
  path: { height: PATH },
  emptyPath: { width: 6, height: PATH, backgroundColor: 'rgba(0, 0, 0, 0.06)' },
  bubble: {
    position: 'absolute',
    end: 14,
    height: BUBBLE,
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: 4,
    backgroundColor: Theme.MYSKILLLEVELBG,
  },
  bubbleBeak: { ...pointed, end: -3, width: 8, height: 8, backgroundColor: Theme.MYSKILLLEVELBG },
  description: {
    flex: 1,
    alignSelf: 'flex-start',
    marginStart: 14,
    padding: 10,
    borderRadius: 6,
    backgroundColor: Theme.MYSKILLLEVELBG,
  },
  beak: { ...pointed, start: -BEAK / 2, backgroundColor: Theme.MYSKILLLEVELBG },
  legend: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: 8 },
  legendItem: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 30,
    paddingHorizontal: 10,
    borderRadius: 4,
    backgroundColor: Theme.WHITE,
  },
});
