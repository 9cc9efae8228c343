import { View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { RetryOverlay } from '../../../ui/lists/RetryOverlay';
import { tileStyles } from './tileStyles';

/** Shown when the tiles could not be loaded: empty tiles and a retry button. */
export const FailedTiles = ({ retry }: { retry: () => void }) => (
  <View style={[tileStyles.row, styles.area]}>
    {Array.from({ length: 6 }, (_, index) => (
      <View key={index} style={tileStyles.tile}>
        <View style={[styles.line, styles.value]} />
        <View style={styles.line} />
      </View>
    ))}
    <RetryOverlay retry={retry} />
  </View>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  area: { overflow: 'hidden' },
  line: { width: '80%', height: 14, borderRadius: 4, backgroundColor: Theme.PLACEHOLDER_BACKGROUND },
  value: { width: '45%', height: 26, marginTop: 6, marginBottom: 12 },
});
