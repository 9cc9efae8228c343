import { useMemo } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AnimatedView } from '../../ui/AnimatedView';
import type { Keyframes } from '../../ui/animations';

interface BarCodeFrameProps {
  /** Size of the clear window. */
  width?: number;
  height?: number;
  /** Size of each corner mark. */
  edgeWidth?: number;
  edgeHeight?: number;
  edgeBorderWidth?: number;
  edgeColor?: string;
  showAnimatedLine?: boolean;
  animatedLineColor?: string;
  animatedLineHeight?: number;
  /** Milliseconds the line takes in each direction. */
  lineAnimationDuration?: number;
  /** Colour of the dimmed area around the window. */
  backgroundColor?: string;
}

const MARGIN = 10;

const corners = [
  { top: 0, left: 0 },
  { top: 0, right: 0 },
  { bottom: 0, left: 0 },
  { bottom: 0, right: 0 },
];

/**
 * Covers the camera picture with a dimmed layer. A clear window with marked corners shows where to hold the
 * code; a line sweeps up and down in it.
 */
export function BarCodeFrame(props: BarCodeFrameProps) {
  const { Theme } = CurrentTheme;
  const { width = 280, height = 280, edgeWidth = 40, edgeHeight = 40, edgeBorderWidth = 4 } = props;
  const { edgeColor = Theme.SUCCESS, animatedLineColor = Theme.SUCCESS, animatedLineHeight = 1 } = props;
  const { showAnimatedLine = true, lineAnimationDuration = 1500 } = props;
  const dim = { backgroundColor: props.backgroundColor || Theme.SCAN_BACKGROUND };
  const sweep = useMemo<Keyframes>(() => {
    const at = (translateY: number) => ({ transform: [{ translateY }] });
    return { 0: at(MARGIN), 0.5: at(height - MARGIN), 1: at(MARGIN) };
  }, [height]);
  return (
    <View style={styles.cover}>
      <View style={[styles.outside, dim]} />
      <View style={[styles.row, { height }]}>
        <View style={[styles.outside, dim]} />
        <View style={{ width, height }}>
          {corners.map((corner) => (
            <View
              key={Object.keys(corner).join()}
              style={[
                styles.corner,
                corner,
                { width: edgeWidth, height: edgeHeight, borderColor: edgeColor },
                Object.fromEntries(
                  Object.keys(corner).map((side) => [
                    `border${side[0].toUpperCase()}${side.slice(1)}Width`,
                    edgeBorderWidth,
                  ]),
                ),
              ]}
            />
          ))}
          {showAnimatedLine && (
            <AnimatedView
              animation={sweep}
              duration={2 * lineAnimationDuration}
              iterationCount="infinite"
              easing="linear"
              style={[styles.line, { height: animatedLineHeight, backgroundColor: animatedLineColor }]}
            />
          )}
        </View>
        <View style={[styles.outside, dim]} />
      </View>
      <View style={[styles.outside, dim]} />
    </View>
  );
}

const styles = AppStyleSheet.create({
  cover: { position: 'absolute', top: 0, bottom: 0, left: 0, right: 0, pointerEvents: 'none' },
  outside: { flex: 1 },
  row: { flexDirection: 'row' },
  corner: { position: 'absolute' },
  line: { alignSelf: 'center', width: '85%' },
});
