import { View } from 'react-native';
import { windowSize } from '../../../core/device/windowSize';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { READING_WIDTH } from '../../columns';
import { Bar, RoundBar } from './Bar';
import { placeholderStyles } from './placeholderStyles';

export function BuzzItemViewPlaceholder() {
  const width = Math.min(windowSize.width, READING_WIDTH);
  return (
    <View style={[placeholderStyles.card, styles.post]}>
      <View style={placeholderStyles.row}>
        <RoundBar size={50} />
        <Bar width={width / 1.8} height={20} />
      </View>
      <Bar width={width / 1.2} height={150} style={styles.picture} />
      <Bar width={120} height={20} radius={10} />
      <Bar width={width / 1.6} height={20} />
    </View>
  );
}

const styles = AppStyleSheet.create({
  post: {
    alignSelf: 'center',
    width: '98%',
    // As wide as a post, which has a margin of 10 on both sides.
    maxWidth: READING_WIDTH - 20,
    gap: 12,
    borderWidth: AppStyleSheet.hairlineWidth,
    borderColor: CurrentTheme.Theme.LIGHTGREY,
  },
  picture: { alignSelf: 'center' },
});
