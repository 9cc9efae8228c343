import { type ReactNode, type Ref, useEffect, useImperativeHandle, useMemo, useRef, useState } from 'react';
import { Animated, type EasingFunction, type StyleProp, type ViewProps, type ViewStyle } from 'react-native';
import {
  type AnimationName,
  animations,
  type EasingName,
  easingOf,
  type Frame,
  type Keyframes,
} from './animations';
import { hasNativeDriver, motionDuration } from './motion';
import { useLatest } from './useLatest';

export interface AnimatedViewHandle {
  /** Plays an animation once; resolves when it has ended or was stopped. */
  animate(animation: AnimationName | Keyframes, duration?: number): Promise<{ finished: boolean }>;
  fadeIn(duration?: number): Promise<{ finished: boolean }>;
  fadeOut(duration?: number): Promise<{ finished: boolean }>;
}

export interface AnimatedViewProps extends Omit<ViewProps, 'style'> {
  /** Played when the view appears, and again whenever it changes. */
  animation?: AnimationName | Keyframes;
  duration?: number;
  delay?: number;
  easing?: EasingName | EasingFunction;
  iterationCount?: number | 'infinite';
  iterationDelay?: number;
  useNativeDriver?: boolean;
  onAnimationEnd?: (result: { finished: boolean }) => void;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<AnimatedViewHandle>;
  children?: ReactNode;
}

const framesOf = (animation: AnimationName | Keyframes): Keyframes =>
  typeof animation === 'string' ? animations[animation] : animation;

/** Turns keyframes into a style, with one interpolation for each animated property. */
function styleAt(progress: Animated.Value, frames: Keyframes) {
  const points = Object.keys(frames)
    .map(Number)
    .sort((first, second) => first - second);
  const between = (read: (frame: Frame) => number | string | undefined) => {
    const stops = points.flatMap((at) => {
      const value = read(frames[at]);
      return value === undefined ? [] : [{ at, value }];
    });
    if (stops.length === 0) return undefined;
    if (stops.length === 1) return stops[0].value;
    return progress.interpolate({
      inputRange: stops.map(({ at }) => at),
      outputRange: stops.map(({ value }) => value) as number[],
    });
  };
  const keys = new Set(points.flatMap((at) => frames[at].transform?.flatMap(Object.keys) ?? []));
  const transform = [...keys].map((key) => ({
    [key]: between((frame) => frame.transform?.find((part) => key in part)?.[key as 'scale']),
  }));
  const opacity = between((frame) => frame.opacity);
  return { ...(opacity !== undefined && { opacity }), ...(transform.length > 0 && { transform }) };
}

/** A view that plays named animations, by its props or through its handle. */
export function AnimatedView({
  animation,
  duration = 1000,
  delay = 0,
  easing = 'ease',
  iterationCount = 1,
  iterationDelay = 0,
  useNativeDriver: _useNativeDriver,
  onAnimationEnd,
  style,
  ref,
  children,
  ...rest
}: AnimatedViewProps) {
  const progress = useRef(new Animated.Value(0)).current;
  const [played, setPlayed] = useState<Keyframes | undefined>();
  const frames = played ?? (animation && framesOf(animation));
  const animatedStyle = useMemo(() => (frames ? styleAt(progress, frames) : undefined), [frames, progress]);

  const ended = useLatest(onAnimationEnd);

  const once = (milliseconds: number) =>
    Animated.timing(progress, {
      toValue: 1,
      duration: motionDuration(milliseconds),
      easing: easingOf(easing),
      useNativeDriver: hasNativeDriver,
      isInteraction: false,
    });

  // biome-ignore lint/correctness/useExhaustiveDependencies: only a new `animation` starts it again
  useEffect(() => {
    if (!animation) return;
    setPlayed(undefined);
    progress.setValue(0);
    const rounds = iterationCount === 'infinite' ? -1 : iterationCount;
    const round = iterationDelay
      ? Animated.sequence([once(duration), Animated.delay(iterationDelay)])
      : once(duration);
    // With reduced motion the duration is 0: an endless loop of that would block the thread.
    const isStill = motionDuration(duration) === 0;
    const all = rounds === 1 || isStill ? once(duration) : Animated.loop(round, { iterations: rounds });
    const playing = delay ? Animated.sequence([Animated.delay(delay), all]) : all;
    playing.start(({ finished }) => ended.current?.({ finished }));
    return () => playing.stop();
  }, [animation, progress]);

  useImperativeHandle(ref, () => {
    const animate: AnimatedViewHandle['animate'] = (next, milliseconds = duration) =>
      new Promise((resolve) => {
        progress.stopAnimation();
        progress.setValue(0);
        setPlayed(framesOf(next));
        once(milliseconds).start(resolve);
      });
    return {
      animate,
      fadeIn: (milliseconds) => animate('fadeIn', milliseconds),
      fadeOut: (milliseconds) => animate('fadeOut', milliseconds),
    };
  });

  return (
    <Animated.View {...rest} style={[style, animatedStyle as ViewStyle]}>
      {children}
    </Animated.View>
  );
}
