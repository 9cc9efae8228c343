import { View } from 'react-native';
import { windowSize } from '../../core/device/windowSize';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { Bar, RoundBar } from '../../ui/lists/placeholders/Bar';
import { progressProps } from '../../ui/progressProps';

const ROWS = [1, 2, 3, 4, 5, 6, 7, 8];

/** A team's page while it loads. */
export const TeamViewPlaceholderWidget = () => (
  <View style={styles.page} {...progressProps()}>
    <View style={styles.card}>
      <View style={styles.row}>
        <RoundBar size={70} />
        <View style={styles.texts}>
          <Bar width={180} height={18} />
          <Bar width={140} height={14} />
        </View>
      </View>
      <Bar width={windowSize.width / 1.3} height={14} />
    </View>
    {ROWS.map((row) => (
      <View key={row} style={[styles.row, styles.member]}>
        <RoundBar size={50} />
        <View style={styles.texts}>
          <Bar width={windowSize.width / 1.5} height={16} />
          <Bar width={windowSize.width / 1.8} height={12} />
        </View>
      </View>
    ))}
  </View>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, overflow: 'hidden', backgroundColor: Theme.BACKGROUNDCOLOR },
  card: { padding: 16, gap: 14, borderBottomWidth: 1, borderBottomColor: Theme.PALEGREY },
  row: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  member: { paddingHorizontal: 16, paddingVertical: 12 },
  texts: { gap: 8 },
});
