import { View } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CommonStyles } from '../core/theme/CommonStyles';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { SvgAssets } from '../core/theme/SvgAssets';
import { AppButton } from '../ui/AppButton';
import { AppText, TextType } from '../ui/AppText';
import { BottomBar } from '../ui/BottomBar';
import { pageButton } from '../ui/columns';
import { LazySVGView } from '../ui/pictures/LazySVGView';
import { replaceCurrentScreenWithScreen } from './navigation/NavigationHelper';
import { RouteNames } from './RouteNames';
import type { ScreenProps } from './registry';

/** Says that something is not available in the app, and offers a way back. */
export function ViewFeatureNotSupported({ navigation, route }: ScreenProps<'VIEW_FEATURE_NOT_SUPPORTED'>) {
  const { login, mySkills } = CurrentLanguage.Language;
  const {
    title = mySkills.viewNotSupported,
    description = mySkills.viewNotSupportedDescription,
    image = SvgAssets.notSupported,
  } = route.params ?? {};
  const { index, routeNames } = navigation.getState();
  // Before the sign-in there may be no screen to go back to: the button then leads to the login screen.
  const isOutside = routeNames.includes(RouteNames.LOGIN_VIEW);
  const goBack = () => {
    if (index > 0) navigation.goBack();
    else replaceCurrentScreenWithScreen(navigation, RouteNames.LOGIN_VIEW);
  };
  return (
    <View style={styles.screen}>
      <View style={CommonStyles.centered}>
        <LazySVGView source={image} />
        <AppText type={TextType.LBOLD} numberOfLines={2} accessibilityRole="header" style={styles.title}>
          {title}
        </AppText>
        <AppText type={TextType.BOLD} numberOfLines={4} style={styles.description}>
          {description}
        </AppText>
      </View>
      {(index > 0 || isOutside) && (
        <BottomBar isBare isLast>
          <AppButton
            buttonNeutral
            title={login.goBack}
            onPress={goBack}
            touchableStyle={styles.button}
            containerStyle={[CommonStyles.hideShadow, styles.box]}
            testID="feature-not-supported-back"
          />
        </BottomBar>
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  title: { marginTop: 20, marginHorizontal: 10, color: Theme.COREGREY1, textAlign: 'center' },
  description: { margin: 10, color: Theme.COREGREY2, textAlign: 'center' },
  button: { ...pageButton, marginVertical: 16, borderRadius: 21 },
  box: { borderRadius: 21 },
});
