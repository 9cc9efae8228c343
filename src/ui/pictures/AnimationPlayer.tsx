import { type Ref, useEffect, useImperativeHandle, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { AnimatedView } from '../AnimatedView';
import { Scene } from '../illustrations/Scene';
import { useLatest } from '../useLatest';
import type { AnimationFile } from './AnimationFiles';

export interface AnimationPlayerHandle {
  play(): void;
}

interface AnimationPlayerProps {
  ref?: Ref<AnimationPlayerHandle>;
  /** A value of `AnimationFiles`. */
  source: AnimationFile;
  autoPlay?: boolean;
  loop?: boolean;
  duration?: number;
  fit?: 'contain' | 'cover';
  onAnimationFinish?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** Plays a moving picture. Its end is reported after `duration`, even if the picture could not be drawn. */
export function AnimationPlayer({
  ref,
  source,
  autoPlay = false,
  loop = false,
  duration = 2000,
  fit = 'contain',
  onAnimationFinish,
  style,
}: AnimationPlayerProps) {
  const [plays, setPlays] = useState(autoPlay ? 1 : 0);
  const finish = useLatest(onAnimationFinish);
  useImperativeHandle(ref, () => ({ play: () => setPlays((count) => count + 1) }), []);

  useEffect(() => {
    if (plays === 0 || loop) return;
    const timer = setTimeout(() => finish.current?.(), duration);
    return () => clearTimeout(timer);
  }, [plays, loop, duration]);

  return (
    <View style={[fit === 'cover' && styles.clipped, style]}>
      <AnimatedView
        key={plays}
        animation={plays > 0 ? source.motion : undefined}
        duration={duration}
        iterationCount={loop ? 'infinite' : 1}
        easing="ease-in-out"
        style={styles.picture}
      >
        <Scene
          scene={source}
          fallback={null}
          width="100%"
          height="100%"
          preserveAspectRatio={fit === 'cover' ? 'xMidYMid slice' : 'xMidYMid meet'}
        />
      </AnimatedView>
    </View>
  );
}

const styles = StyleSheet.create({
  clipped: { overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
});
