import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AnimatedView } from '../../ui/AnimatedView';
import { progressProps } from '../../ui/progressProps';

const blink = { 0: { opacity: 0.25 }, 0.5: { opacity: 1 }, 1: { opacity: 0.25 } } as const;

/** Three dots that light up in turn, for a tag that waits for the server. */
export const LoadingDots = () => (
  <View {...progressProps()} style={styles.dots}>
    {[0, 1, 2].map((dot) => (
      <AnimatedView
        key={dot}
        animation={blink}
        duration={900}
        delay={dot * 200}
        iterationCount="infinite"
        style={styles.dot}
      />
    ))}
  </View>
);

const styles = AppStyleSheet.create({
  dots: { flexDirection: 'row', alignItems: 'center', gap: 4, height: 14, paddingHorizontal: 12 },
  dot: { width: 5, height: 5, borderRadius: 3, backgroundColor: CurrentTheme.Theme.PRIMARYCOLOR },
});
