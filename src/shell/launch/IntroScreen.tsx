import { LinearGradient } from 'expo-linear-gradient';
import { useContext, useEffect, useState } from 'react';
import { View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readList } from '../../core/lib/readValues';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { launchImage } from '../../platform/launchImage';
import { AppButton } from '../../ui/AppButton';
import { SwipePager } from '../../ui/pager/SwipePager';
import { BarStyle, StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { replaceCurrentScreenWithScreen } from '../navigation/NavigationHelper';
import { ScreenPropertiesContext } from '../navigation/ScreenPropertiesContext';
import { RouteNames } from '../RouteNames';
import type { ScreenProps } from '../registry';
import { withSecureWindow } from '../withSecureWindow';
import { isLiveLink } from './findFirstScreen';
import { ImageItem, YouTubeItem } from './IntroSlide';
import { rememberLoginIntro, rememberUserIntro } from './introRules';

/** Slides that introduce the edition before the first sign-in, or the organisation after it. */
function Intro({ navigation, route }: ScreenProps<'INTRO_SCREEN'> & { isFocused?: boolean }) {
  const isBeforeSignIn = String(route.params?.showLoginIntro ?? false) === 'true';
  const { initialUrl } = useContext(ScreenPropertiesContext);
  const [position, setPosition] = useState<number | null>(null);
  const [isLeaving, setLeaving] = useState(false);
  useEffect(() => launchImage.hide(), []);

  const slides: string[] = isBeforeSignIn
    ? AppHelper.getLoginIntroScreenImages()
    : readList(ApplicationSettingsHelper.introScreenConfig).filter((slide) => typeof slide === 'string');

  const goToLogin = () => {
    const target = initialUrl && isLiveLink(initialUrl) ? 'GUEST_USER_LIVE_MODULE_VIEW' : 'LOGIN_VIEW';
    const params = initialUrl ? { ssoUrl: initialUrl } : undefined;
    replaceCurrentScreenWithScreen(navigation, RouteNames[target], params);
  };
  const leave = async () => {
    setLeaving(true);
    await (isBeforeSignIn ? rememberLoginIntro() : rememberUserIntro());
    if (isBeforeSignIn) goToLogin();
    else route.params?.goOn?.(navigation);
  };

  const { ACCENTCOLOR, PRIMARYCOLOR } = CurrentTheme.Theme;
  const { doneText, skipText } = CurrentLanguage.Language.common;
  const isAtEnd = position !== null && position === slides.length - 1;
  return (
    <LinearGradient colors={['#404040', PRIMARYCOLOR]} style={CommonStyles.flex}>
      <StatusBarConfiguration hide androidBgColor={PRIMARYCOLOR} barStyle={BarStyle.LIGHT} />
      <SafeAreaView style={CommonStyles.flex}>
        <SwipePager
          style={styles.slides}
          onIndexChanged={setPosition}
          dot={<View style={[styles.dot, { backgroundColor: PRIMARYCOLOR }]} />}
          activeDot={<View style={[styles.dot, styles.current, { backgroundColor: ACCENTCOLOR }]} />}
        >
          {slides.map((screen) =>
            !isBeforeSignIn && screen.includes('youtube') ? (
              <YouTubeItem key={screen} screen={screen} isAlone={slides.length === 1} />
            ) : (
              <ImageItem key={screen} screen={screen} />
            ),
          )}
        </SwipePager>
        <AppButton
          buttonNeutral
          title={isAtEnd ? doneText : skipText}
          onPress={leave}
          disabled={isLeaving}
          touchableStyle={styles.square}
          containerStyle={[CommonStyles.hideShadow, styles.square, styles.button]}
        />
      </SafeAreaView>
    </LinearGradient>
  );
}

export const IntroScreen = withSecureWindow(Intro, RouteNames.INTRO_SCREEN);

const styles = AppStyleSheet.create({
  // Nothing scrolls here, and a phone's browser would reload the page at a swipe down.
  slides: { touchAction: 'none' } as object,
  // A white border: the dots have the theme's colours, and so has the background.
  dot: {
    width: 10,
    height: 10,
    margin: 4,
    borderRadius: 5,
    borderWidth: 1.5,
    borderColor: CurrentTheme.Theme.WHITE,
  },
  current: { width: 26 },
  square: { borderRadius: 0 },
  button: { height: 50 },
});
