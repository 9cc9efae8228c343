import { View } from 'react-native';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { Bar, RoundBar } from '../ui/lists/placeholders/Bar';
import { progressProps } from '../ui/progressProps';
import { usePageWidth } from '../ui/usePageWidth';

const rows = [1, 2, 3, 4, 5, 6, 7, 8];

/** The shape of the ranking while it loads. */
export function LeaderBoardPlaceholderWidget() {
  const width = usePageWidth();
  return (
    <View style={styles.page} {...progressProps()}>
      <View style={styles.pills}>
        {[1, 2, 3].map((pill) => (
          <Bar key={pill} width={width / 3.6} height={35} radius={17.5} />
        ))}
      </View>
      <View style={styles.podium}>
        {[70, 90, 70].map((size, index) => (
          <View key={index} style={styles.column}>
            <RoundBar size={size} />
            <Bar width={90} height={16} />
          </View>
        ))}
      </View>
      {rows.map((row) => (
        <View key={row} style={styles.row}>
          <RoundBar size={25} />
          <RoundBar size={40} />
          <View style={styles.name}>
            <Bar width={width / 2.5} height={16} />
          </View>
          <Bar width={50} height={20} radius={10} />
        </View>
      ))}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, overflow: 'hidden', backgroundColor: Theme.BACKGROUNDCOLOR },
  pills: { flexDirection: 'row', justifyContent: 'space-evenly', paddingTop: 12 },
  podium: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'space-evenly',
    paddingVertical: 24,
  },
  column: { alignItems: 'center', gap: 10 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    height: 72,
    paddingHorizontal: 16,
    borderTopWidth: 1,
    borderColor: Theme.BORDER2,
  },
  name: { flex: 1 },
});
