import { type ReactNode, useEffect, useRef } from 'react';
import {
  Animated,
  Easing,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import { AppText } from './AppText';
import { hasNativeDriver, motionDuration } from './motion';
import { progressProps } from './progressProps';
import { Circle, type CircleProps, G, Svg } from './svg';

const SPINNING_SHARE = 0.25;

/** Animated components also pass on `style` and `collapsable`, which a `Circle` does not take. */
const AnimatedCircle = Animated.createAnimatedComponent(
  ({ style, collapsable, ...circle }: CircleProps & ViewProps) => <Circle {...circle} />,
);

interface ProgressCircleProps {
  size?: number;
  thickness?: number;
  /** 0 to 1. */
  progress?: number;
  color?: string;
  unfilledColor?: string;
  fill?: string;
  /** Narrows the ring; no border is drawn. */
  borderWidth?: number;
  strokeCap?: 'butt' | 'round' | 'square';
  /** Spins in place of showing the progress. */
  indeterminate?: boolean;
  showsText?: boolean;
  formatText?: (percentage: string) => ReactNode;
  textStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
  animated?: boolean;
  animationDuration?: number;
  indeterminateDuration?: number;
}

function useSpin(isSpinning: boolean, duration: number) {
  const turn = useRef(new Animated.Value(0)).current;
  useEffect(() => {
    // With reduced motion the duration is 0: an endless loop of that would block the thread.
    if (!isSpinning || motionDuration(duration) === 0) return;
    turn.setValue(0);
    const round = Animated.timing(turn, {
      toValue: 1,
      duration,
      easing: Easing.linear,
      useNativeDriver: hasNativeDriver,
      isInteraction: false,
    });
    const spinning = Animated.loop(round);
    spinning.start();
    return () => {
      spinning.stop();
      turn.setValue(0);
    };
  }, [isSpinning, duration, turn]);
  return turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
}

function useArc(target: number, isAnimated: boolean, duration: number) {
  const arc = useRef(new Animated.Value(target)).current;
  useEffect(() => {
    const time = isAnimated ? motionDuration(duration) : 0;
    if (time === 0) {
      arc.setValue(target);
      return;
    }
    const moving = Animated.timing(arc, { toValue: target, duration: time, useNativeDriver: false });
    moving.start();
    return () => moving.stop();
  }, [target, isAnimated, duration, arc]);
  return arc;
}

/** A ring that shows a fraction as an arc, or spins while there is none to show. */
export function ProgressCircle({
  size = 30,
  thickness = 3,
  progress = 0,
  color = '#000',
  unfilledColor = 'transparent',
  fill = 'transparent',
  borderWidth = 0,
  strokeCap = 'butt',
  indeterminate = false,
  showsText = false,
  formatText,
  textStyle,
  style,
  animated = true,
  animationDuration = 300,
  indeterminateDuration = 900,
}: ProgressCircleProps) {
  const radius = Math.max(0, (size - Math.max(0, thickness) - 2 * Math.max(0, borderWidth)) / 2);
  const length = 2 * Math.PI * radius;
  const share = Number.isFinite(progress) ? Math.min(Math.max(progress, 0), 1) : 0;
  const arc = useArc(indeterminate ? SPINNING_SHARE : share, animated, animationDuration);
  const rotate = useSpin(indeterminate, indeterminateDuration);
  const percentage = `${Math.round(share * 100)}%`;
  const text = formatText ? formatText(percentage) : percentage;
  const ring = { cx: size / 2, cy: size / 2, r: radius };
  return (
    <View
      style={[{ width: size, height: size }, style]}
      {...progressProps(indeterminate ? undefined : share)}
    >
      <Animated.View style={{ transform: [{ rotate }] }}>
        <Svg width={size} height={size}>
          <G transform={`rotate(-90 ${size / 2} ${size / 2})`}>
            <Circle {...ring} fill={fill} />
            <Circle {...ring} fill="none" stroke={unfilledColor} strokeWidth={thickness} />
            <AnimatedCircle
              {...ring}
              fill="none"
              stroke={color}
              strokeWidth={thickness}
              strokeLinecap={strokeCap}
              strokeDasharray={length > 0 ? [length, length] : undefined}
              strokeDashoffset={arc.interpolate({ inputRange: [0, 1], outputRange: [length, 0] })}
            />
          </G>
        </Svg>
      </Animated.View>
      {showsText && (
        <View style={styles.text}>
          {typeof text === 'string' || typeof text === 'number' ? (
            // The ring does not grow with the user's text size, so the text in it must not, either.
            <AppText allowFontScaling={false} style={[styles.centered, textStyle]}>
              {text}
            </AppText>
          ) : (
            text
          )}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  text: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  centered: { textAlign: 'center' },
});
