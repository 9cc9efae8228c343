import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { progressProps } from '../../ui/progressProps';

export const CompletionBar = ({ percentage }: { percentage: number }) => (
  <View style={styles.track} {...progressProps(percentage / 100)}>
    <View style={[styles.done, { width: `${percentage}%` }]} />
  </View>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  track: { height: 6, borderRadius: 3, overflow: 'hidden', backgroundColor: Theme.SILVER },
  done: { height: '100%', borderRadius: 3, backgroundColor: Theme.SUCCESS },
});
