import { useWindowDimensions, View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AnimatedView } from '../../../ui/AnimatedView';
import { progressProps } from '../../../ui/progressProps';

const rows = Array.from({ length: 12 }, (_, index) => `row-${index}`);

/** Stands for skills that are still loading. */
export function CoachingSkillsPlaceholder() {
  const { width } = useWindowDimensions();
  return (
    <View {...progressProps()} style={styles.page}>
      {rows.map((row) => (
        <AnimatedView
          key={row}
          animation="fadeIn"
          duration={2000}
          iterationCount="infinite"
          style={styles.row}
        >
          <View style={styles.square} />
          <View style={[styles.bar, { width: width / 1.7 }]} />
        </AnimatedView>
      ))}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: {
    flex: 1,
    gap: 16,
    paddingTop: 30,
    paddingStart: 48,
    overflow: 'hidden',
    backgroundColor: Theme.WHITE,
  },
  row: { flexDirection: 'row', gap: 15 },
  square: { width: 31, height: 31, borderRadius: 8, backgroundColor: Theme.PLACEHOLDER_BACKGROUND },
  bar: { height: 25, marginTop: 3, borderRadius: 5, backgroundColor: Theme.PLACEHOLDER_BACKGROUND },
});
