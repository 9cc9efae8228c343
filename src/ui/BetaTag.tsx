import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { AppText, TextType } from './AppText';

/** Marks a feature that is still being tried out. */
export function BetaTag({ containerStyle }: { containerStyle?: StyleProp<ViewStyle> }) {
  const { BETA_TAG, WHITE } = CurrentTheme.Theme;
  return (
    <View style={[styles.pill, { backgroundColor: BETA_TAG }, containerStyle]}>
      <AppText type={TextType.XSNORMAL} style={{ color: WHITE }}>
        {CurrentLanguage.Language.common.beta}
      </AppText>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    minHeight: 20,
    minWidth: 40,
    paddingHorizontal: 8,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
