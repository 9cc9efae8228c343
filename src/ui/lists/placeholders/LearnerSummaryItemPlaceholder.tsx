import { View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { Bar } from './Bar';
import { placeholderStyles } from './placeholderStyles';

export const LearnerSummaryItemPlaceholder = () => (
  <View style={[placeholderStyles.centered, styles.tile]}>
    <Bar width={34} height={34} />
    <Bar width={80} height={20} />
  </View>
);

const styles = AppStyleSheet.create({
  tile: {
    width: 150,
    padding: 12,
    borderRadius: 8,
    borderWidth: AppStyleSheet.hairlineWidth,
    borderColor: CurrentTheme.Theme.BORDER4,
  },
});
