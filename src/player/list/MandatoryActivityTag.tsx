import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';

export const MandatoryActivityTag = () => (
  <View style={styles.pill}>
    <AppText type={TextType.XXSNORMAL} aria-hidden style={styles.text}>
      ✪
    </AppText>
    <AppText type={TextType.XXSSEMIBOLD} numberOfLines={1} style={styles.text}>
      {CurrentLanguage.Language.journey.mandatory}
    </AppText>
  </View>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  pill: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    paddingVertical: 1,
    borderRadius: 10,
    backgroundColor: Theme.COMPLETED_TEXT,
  },
  text: { color: Theme.WHITE },
});
