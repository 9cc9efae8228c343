import { View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { progressProps } from '../../../ui/progressProps';
import { raisedCard } from '../../../ui/raisedCard';
import { usePageWidth } from '../../../ui/usePageWidth';

const cards = Array.from({ length: 12 }, (_, index) => index);

/** The shape of the coachings while they load. */
export function CoachingHistoryPlaceholder() {
  const width = usePageWidth();
  return (
    <View style={styles.page} {...progressProps()}>
      {cards.map((card) => (
        <View key={card} style={[styles.card, { width: width - 48 }]}>
          <View style={[styles.bar, { width: (width * 2) / 3 }]} />
          <View style={[styles.bar, { width: width / 2 }]} />
        </View>
      ))}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, gap: 10, padding: 16, overflow: 'hidden', backgroundColor: Theme.WHITE },
  card: {
    ...raisedCard,
    height: 80,
    maxWidth: '100%',
    alignSelf: 'center',
    justifyContent: 'center',
    gap: 8,
    padding: 12,
    borderWidth: 1,
    borderColor: Theme.BORDER4,
    borderRadius: 8,
  },
  bar: { maxWidth: '100%', height: 20, borderRadius: 5, backgroundColor: Theme.PLACEHOLDER_BACKGROUND },
});
