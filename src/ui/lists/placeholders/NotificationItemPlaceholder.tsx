import { View } from 'react-native';
import { windowSize } from '../../../core/device/windowSize';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { Bar, RoundBar } from './Bar';
import { placeholderStyles } from './placeholderStyles';

export const NotificationItemPlaceholder = () => (
  <View style={[placeholderStyles.row, styles.row]}>
    <RoundBar size={50} />
    <View style={placeholderStyles.column}>
      <Bar width={windowSize.width / 1.5} height={20} />
      <Bar width={windowSize.width / 1.8} height={20} />
    </View>
  </View>
);

const styles = AppStyleSheet.create({
  row: {
    minHeight: 50,
    maxHeight: 100,
    padding: 10,
    backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR,
  },
});
