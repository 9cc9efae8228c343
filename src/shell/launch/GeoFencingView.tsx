import { useRef, useState } from 'react';
import { LayoutAnimation, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { GeoErrorCode, GeoFencingHelper } from '../../core/location/GeoFencingHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AnimationFiles } from '../../ui/pictures/AnimationFiles';
import { AnimationPlayer } from '../../ui/pictures/AnimationPlayer';
import { BarStyle, StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { useLiveText } from '../../ui/useAnnouncement';
import { useBackPress } from '../../ui/useBackPress';
import { replaceCurrentScreenWithScreen } from '../navigation/NavigationHelper';
import { RouteNames } from '../RouteNames';
import type { ScreenProps } from '../registry';
import type { ParamsOf } from '../routes';
import { appClose } from '../store/actions';
import { withSecureWindow } from '../withSecureWindow';

function reasonOf(errorCode: number): string {
  const { place } = CurrentLanguage.Language.login;
  switch (errorCode) {
    case GeoErrorCode.INTERNAL_ERROR:
      return place.internalError;
    case GeoErrorCode.PERMISSION_DENIED:
      return fillTerms(place.denied, { appName: AppSwitchDataHelper.getWhiteLabelAppConfig().APP_NAME });
    case GeoErrorCode.POSITION_UNAVAILABLE:
      return PlatformHelper.isiOS() ? place.unavailableOniOS : place.unavailable;
    case GeoErrorCode.TIMEOUT:
      return place.timedOut;
    case GeoErrorCode.PLAY_SERVICE_NOT_AVAILABLE:
      return place.playServicesMissing;
    case GeoErrorCode.SETTINGS_NOT_SATISFIED:
      return place.settingsNotSatisfied;
    case GeoErrorCode.NOT_ACCESSIBLE:
      return place.notAccessible;
    case GeoErrorCode.MOCKED:
      return place.mocked;
    default:
      return '';
  }
}

const easeNextLayout = () => LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);

/** Says why the app can't be used in this place. `resumeSignIn` continues a sign-in that was refused here. */
function GeoFencingScreen({ navigation, route }: ScreenProps<'GEO_FENCING_VIEW'> & { isFocused?: boolean }) {
  const { errorCode = GeoErrorCode.INTERNAL_ERROR, resumeSignIn }: Partial<ParamsOf<'GEO_FENCING_VIEW'>> =
    route.params ?? {};
  const [isFetchingLocation, setFetchingLocation] = useState(false);
  const isLeft = useRef(false);
  const dispatch = useDispatch();
  useLiveText(reasonOf(errorCode));

  useBackPress(() => {
    isLeft.current = true;
    dispatch(appClose());
    return false;
  });

  const goOn = async () => {
    if (resumeSignIn) await resumeSignIn(navigation);
    else {
      const isSignedIn = Boolean(AppHelper.getAppUser());
      const target = isSignedIn ? RouteNames.DRAWER_HOME_VIEW : RouteNames.LOGIN_VIEW;
      replaceCurrentScreenWithScreen(navigation, target);
    }
  };

  const retry = async () => {
    // Somebody who left with the back button can come back to this screen.
    isLeft.current = false;
    easeNextLayout();
    setFetchingLocation(true);
    try {
      // Resolves in an allowed place, and also when the organisation has lifted its limits.
      await GeoFencingHelper.canAccessNearThisLocation();
      if (!isLeft.current) await goOn();
    } catch (refusal) {
      const { errorCode: code = GeoErrorCode.INTERNAL_ERROR } = (refusal ?? {}) as { errorCode?: number };
      navigation.setParams({ errorCode: code });
    }
    easeNextLayout();
    setFetchingLocation(false);
  };

  return (
    <View style={[CommonStyles.bgColor, styles.screen]}>
      <StatusBarConfiguration isOnLight barStyle={BarStyle.LIGHT} />
      <AnimationPlayer
        source={AnimationFiles.LocationAnimation}
        autoPlay
        loop
        duration={5000}
        style={styles.picture}
      />
      <AppText type={TextType.MBOLD} accessibilityLiveRegion="polite" style={styles.reason}>
        {reasonOf(errorCode)}
      </AppText>
      <AppButton
        buttonNeutral
        title={CurrentLanguage.Language.common.retryText}
        onPress={retry}
        disabled={isFetchingLocation}
        showSpinner={isFetchingLocation}
        spinnerColor={CurrentTheme.Theme.WHITE}
        containerStyle={[CommonStyles.hideShadow, styles.retry]}
      />
    </View>
  );
}

export const GeoFencingView = withSecureWindow(GeoFencingScreen, RouteNames.GEO_FENCING_VIEW);

const styles = AppStyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 15, gap: 15 },
  picture: { width: '100%', height: 200 },
  reason: { color: CurrentTheme.Theme.TEXTCOLORFIVE, textAlign: 'center' },
  retry: { minWidth: 100 },
});
