import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppShimmerPlaceholder } from '../../ui/lists/placeholders/AppShimmerPlaceholder';
import { ProgressCircle } from '../../ui/ProgressCircle';
import { raisedCard } from '../../ui/raisedCard';

/** Placeholder while the tiles with a manager's figures load. */
export const ManagerAnalyticsPlaceholderWidget = () => (
  <View style={styles.card}>
    <View style={styles.texts}>
      <AppShimmerPlaceholder width={200} style={styles.title} />
      <AppShimmerPlaceholder width={150} />
      <AppShimmerPlaceholder width={100} />
      <AppShimmerPlaceholder width={120} />
    </View>
    <ProgressCircle
      indeterminate
      size={50}
      thickness={5}
      strokeCap="round"
      color={CurrentTheme.Theme.SILVER}
    />
  </View>
);

const styles = AppStyleSheet.create({
  card: {
    ...raisedCard,
    borderRadius: 8,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    minWidth: 253,
    minHeight: 142,
    marginHorizontal: 20,
    marginVertical: 10,
    padding: 14,
  },
  texts: { flexShrink: 1, gap: 3 },
  title: { marginBottom: 12 },
});
