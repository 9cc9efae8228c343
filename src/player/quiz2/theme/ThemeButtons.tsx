import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { AppText, TextType } from '../../../ui/AppText';
import { SVGView } from '../../../ui/pictures/SVGView';
import { AnimatedTouchable } from '../controls/AnimatedTouchable';
import { ThemeType } from './quizColors';
import { useTheme } from './ThemeProvider';

export function getThemeButtonConfig(onClickDarkMode: () => void, onClickLightMode: () => void) {
  const { darkMode, lightMode } = CurrentLanguage.Language.theme;
  return [
    { themeType: ThemeType.Dark, title: darkMode, svg: SvgAssets.moon, onPress: onClickDarkMode },
    { themeType: ThemeType.Light, title: lightMode, svg: SvgAssets.sun, onPress: onClickLightMode },
  ];
}

const SUN = '#FFAC33';
const MOON = '#94A3B8';

export function ThemeButtons() {
  const { theme, setTheme, colors } = useTheme();
  const buttons = getThemeButtonConfig(
    () => setTheme(ThemeType.Dark),
    () => setTheme(ThemeType.Light),
  );
  return (
    <View role="radiogroup" style={styles.row}>
      {buttons.map(({ themeType, title, svg, onPress }) => {
        const isChosen = themeType === theme;
        return (
          <AnimatedTouchable
            key={themeType}
            onPress={onPress}
            accessibilityRole="radio"
            aria-checked={isChosen}
            containerStyle={[styles.button, { backgroundColor: colors.background }]}
            style={styles.content}
          >
            {isChosen ? (
              <SVGView source={SvgAssets.checked} fill={colors.buttonBackground} testID={`svg-${theme}`} />
            ) : (
              <SVGView source={svg} fill={themeType === ThemeType.Dark ? MOON : SUN} />
            )}
            <AppText type={TextType.XSNORMAL} style={{ color: colors.textColor }}>
              {title}
            </AppText>
          </AnimatedTouchable>
        );
      })}
    </View>
  );
}

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', alignSelf: 'stretch' },
  button: { width: '48%', height: 48, borderRadius: 14 },
  content: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
});
