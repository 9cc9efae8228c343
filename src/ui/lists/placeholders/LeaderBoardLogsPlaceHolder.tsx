import { View } from 'react-native';
import { windowSize } from '../../../core/device/windowSize';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { Bar } from './Bar';
import { placeholderStyles } from './placeholderStyles';

export const LeaderBoardLogsPlaceHolder = () => (
  <View style={[placeholderStyles.card, styles.row]}>
    <View style={placeholderStyles.column}>
      <Bar width={windowSize.width / 1.7} height={18} />
      <Bar width={windowSize.width / 2.2} height={18} />
    </View>
    <Bar width={50} height={20} radius={10} />
  </View>
);

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingEnd: 20 },
});
