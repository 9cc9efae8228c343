import { memo, type ReactNode } from 'react';
import { Image, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import type { LadderPath } from './useLadder';

interface LevelRowProps extends LadderPath {
  level: number;
  rowHeight: number;
  isTarget: boolean;
  /** The learner is above the target. */
  hasFlag: boolean;
  children: ReactNode;
}

/** A level's circle, the path from the level below, and what is beside them. */
export const LevelRow = memo(function LevelRow(props: LevelRowProps) {
  const { level, rowHeight, thirds, circles } = props;
  const fill = useAnimatedStyle(() => {
    const share = Math.min(Math.max(thirds.get() / 3 - (level - 1), 0), 1);
    return { transform: [{ translateY: (1 - share) * rowHeight }] };
  }, [thirds, level, rowHeight]);
  const light = useAnimatedStyle(
    () => ({ opacity: Math.min(Math.max(circles.get() - level, 0), 1) }),
    [circles, level],
  );
  return (
    <View style={[styles.row, { height: rowHeight }]}>
      {level > 0 && (
        <View style={[styles.path, { height: rowHeight }]}>
          <Animated.View style={[styles.fill, fill]} />
        </View>
      )}
      <View style={styles.circle}>
        <Animated.View style={[styles.light, light]} />
        <View style={styles.dot} />
        {props.isTarget && <Image source={ImageAssets.targetIcon} style={styles.target} />}
        {props.hasFlag && <Image source={ImageAssets.targetAchievedIcon} style={styles.flag} />}
      </View>
      <View style={styles.description}>{props.children}</View>
    </View>
  );
});

const { Theme } = CurrentTheme;
const cover = { position: 'absolute', top: 0, bottom: 0, left: 0, right: 0 } as const;

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', marginStart: 133 },
  path: {
    position: 'absolute',
    top: 12,
    start: 9,
    width: 6,
    overflow: 'hidden',
    backgroundColor: Theme.PATH_BG,
  },
  fill: { ...cover, backgroundColor: Theme.MODULE_SURVEY_COLOR },
  circle: {
    width: 24,
    height: 24,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Theme.PATH_BG,
  },
  light: { ...cover, borderRadius: 12, backgroundColor: Theme.MODULE_SURVEY_COLOR },
  dot: { width: 12, height: 12, borderRadius: 6, backgroundColor: Theme.WHITE },
  target: { position: 'absolute', width: 24, height: 24 },
  flag: { position: 'absolute', start: 10, top: -8, width: 24, height: 24 },
  description: { width: 180, marginStart: 16, alignItems: 'flex-start' },
});
