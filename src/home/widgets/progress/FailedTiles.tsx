import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppButton } from '../../../ui/AppButton';
import { TextType } from '../../../ui/AppText';
import { tileStyles } from './tileStyles';

/** Tiles that could not be loaded: their shapes at rest, with a quiet way to ask again. */
export const FailedTiles = ({ retry }: { retry: () => void }) => (
  <View style={[tileStyles.row, styles.area]}>
    {Array.from({ length: 6 }, (_, index) => (
      <View key={index} style={tileStyles.tile}>
        <View style={[styles.line, styles.value]} />
        <View style={styles.line} />
      </View>
    ))}
    <View style={styles.over}>
      <AppButton
        buttonNeutral
        title={CurrentLanguage.Language.common.retryText}
        textType={TextType.SEMIBOLD}
        textStyle={styles.retryText}
        containerStyle={styles.retry}
        onPress={retry}
      />
    </View>
  </View>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  area: { overflow: 'hidden' },
  line: { width: '80%', height: 14, borderRadius: 4, backgroundColor: Theme.PLACEHOLDER_BACKGROUND },
  value: { width: '45%', height: 26, marginTop: 6, marginBottom: 12 },
  over: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    alignItems: 'center',
    justifyContent: 'center',
  },
  retry: { backgroundColor: Theme.WHITE, borderWidth: 1, borderColor: Theme.BORDER },
  retryText: { color: Theme.TEXTCOLORTHREE },
});
