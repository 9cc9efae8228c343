import { memo, useContext } from 'react';
import { View } from 'react-native';
import { windowSize } from '../../../core/device/windowSize';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../../core/theme/ColorHelper';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ProgressCircle } from '../../ProgressCircle';
import { AppShimmerPlaceholder } from './AppShimmerPlaceholder';
import { placeholderStyles } from './placeholderStyles';
import { RestingContext } from './RestingContext';

const Figure = () => (
  <View style={[placeholderStyles.row, styles.figure]}>
    <View style={styles.badge} />
    <AppShimmerPlaceholder width={100} style={styles.text} />
  </View>
);

const FigureRow = () => (
  <View style={placeholderStyles.row}>
    <Figure />
    <Figure />
  </View>
);

export const ReporteeAnalyticsItemPlaceholder = memo(function ReporteeAnalyticsItemPlaceholder() {
  const { width } = windowSize;
  const isResting = useContext(RestingContext);
  const { WHITE, SILVER } = CurrentTheme.Theme;
  return (
    <View style={[placeholderStyles.card, styles.card]}>
      <View style={styles.top}>
        <View style={placeholderStyles.column}>
          <AppShimmerPlaceholder width={width / 2.2} />
          <AppShimmerPlaceholder width={width / 3.2} />
          <View style={placeholderStyles.row}>
            <AppShimmerPlaceholder width={width / 8.2} />
            <AppShimmerPlaceholder width={width / 6.2} />
          </View>
        </View>
        <View style={placeholderStyles.centered}>
          <ProgressCircle
            size={60}
            thickness={6}
            strokeCap="round"
            color={WHITE}
            unfilledColor={SILVER}
            indeterminate={!isResting}
          />
          <AppShimmerPlaceholder width={width / 8.2} />
        </View>
      </View>
      <FigureRow />
      <FigureRow />
    </View>
  );
});

const styles = AppStyleSheet.create({
  card: { gap: 12 },
  top: { flexDirection: 'row', justifyContent: 'space-between' },
  figure: { flex: 1 },
  badge: {
    width: 40,
    height: 40,
    borderRadius: 20,
    backgroundColor: ColorHelper(CurrentTheme.Theme.PRIMARYCOLOR).alpha(0.05).css(),
  },
  text: { flexShrink: 1 },
});
