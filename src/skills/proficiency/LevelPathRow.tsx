import { Image, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppTag } from '../../ui/AppTag';
import { AppText, TextType } from '../../ui/AppText';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { ReadMoreText } from '../../ui/ReadMoreText';
import { getTagContent, isTargetReached, type SkillLevels } from './pathTags';

export interface ProficiencyDescription {
  levelId: number;
  label: string;
  description?: string | null;
}

interface LevelPathRowProps {
  row: ProficiencyDescription;
  levels: SkillLevels;
  height: number;
  isLast: boolean;
  /** The number of levels filled from the bottom up; the animation passes through fractions. */
  climb: SharedValue<number>;
}

const TITLE_HEIGHT = 48;
const LINE_HEIGHT = 22;

const linesIn = (height: number) =>
  Math.min(Math.max(Math.floor((height - TITLE_HEIGHT) / LINE_HEIGHT), 1), 3);

function Description({ row, levels, height }: Pick<LevelPathRowProps, 'row' | 'levels' | 'height'>) {
  const { levelId, label, description } = row;
  const color = levelId === levels.current ? styles.lit : styles.dim;
  const tag = getTagContent(levelId, levels);
  const hasReached = levelId === levels.target && isTargetReached(levels);
  const showAll = () => AppAlert.show({ title: label, message: description ?? '', isCancelable: true });
  return (
    <View style={styles.description}>
      <View style={styles.title}>
        <AppText type={TextType.SEMIBOLD} style={color}>
          {hasReached ? `${label} 🎉` : label}
        </AppText>
        {tag && (
          <AppTag
            text={tag.text}
            textType={TextType.XSNORMAL}
            textStyle={{ color: tag.color }}
            ctrStyle={[styles.tag, { backgroundColor: tag.backgroundColor }]}
          />
        )}
      </View>
      {description ? (
        <ReadMoreText
          text={description}
          numberOfLines={linesIn(height)}
          isTextClickable
          onReadMorePress={showAll}
          textStyle={color}
          readMoreStyles={styles.more}
        />
      ) : null}
    </View>
  );
}

/** A level, with the part of the path that connects it to the one below. */
export function LevelPathRow({ row, levels, height, isLast, climb }: LevelPathRowProps) {
  const { levelId } = row;
  const { current, target } = levels;
  const fill = useAnimatedStyle(
    () => ({ height: Math.min(Math.max(climb.get() - (levelId - 1), 0), 1) * height }),
    [climb, levelId, height],
  );
  const light = useAnimatedStyle(
    () => ({ opacity: Math.min(Math.max(climb.get() - levelId, 0), 1) }),
    [climb, levelId],
  );
  return (
    <View style={[styles.row, { height }]} testID={`skill-level-${levelId}`}>
      {!isLast && (
        <View style={[styles.path, { height }]}>
          <Animated.View style={[styles.fill, fill]} />
        </View>
      )}
      <View style={styles.circle}>
        <Animated.View style={[styles.light, light]} />
        <View style={styles.dot} />
        {levelId === target && <Image source={ImageAssets.targetIcon} style={styles.target} />}
        {levelId === target && current != null && current > target && (
          <Image source={ImageAssets.targetAchievedIcon} style={styles.flag} />
        )}
      </View>
      <Description row={row} levels={levels} height={height} />
    </View>
  );
}

const { Theme } = CurrentTheme;
const CIRCLE = 24;

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', paddingStart: 35, paddingEnd: 16 },
  path: {
    position: 'absolute',
    top: CIRCLE / 2,
    start: 45,
    width: 4,
    justifyContent: 'flex-end',
    backgroundColor: Theme.PATH_BG,
  },
  fill: { backgroundColor: Theme.PROGRESS_PATH },
  circle: {
    width: CIRCLE,
    height: CIRCLE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: CIRCLE / 2,
    backgroundColor: Theme.PATH_BG,
  },
  light: {
    position: 'absolute',
    width: CIRCLE,
    height: CIRCLE,
    borderRadius: CIRCLE / 2,
    backgroundColor: Theme.PROGRESS_PATH,
  },
  dot: { width: 12, height: 12, borderRadius: 6, backgroundColor: Theme.WHITE },
  target: { position: 'absolute', width: 24, height: 24 },
  flag: { position: 'absolute', start: 10, top: -8, width: 24, height: 24 },
  description: { flex: 1, marginStart: 16 },
  title: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: CIRCLE },
  tag: { flexShrink: 1, maxWidth: '60%', height: 20, paddingVertical: 0, borderRadius: 4 },
  lit: { color: Theme.WHITE },
  dim: { color: Theme.GREY19 },
  more: { color: Theme.WHITE, textDecorationLine: 'underline' },
});
