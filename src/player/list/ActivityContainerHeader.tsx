import { type ReactNode, useRef } from 'react';
import { Animated, View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { Module } from '../../models/module/Module';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import { AppText, TextType } from '../../ui/AppText';
import { AppView } from '../../ui/AppView';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { noticeIfSlow } from '../../ui/dialogs/noticeIfSlow';
import { IndicatorSize } from '../../ui/LoadingMask';
import { AppImage, type AppImageProps } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { useInsets } from '../../ui/useInsets';
import { useIsOnline } from '../../ui/useIsOnline';
import { useLater } from '../../ui/useLater';
import { useSidePadding } from '../../ui/useSidePadding';
import { areMandatoryActivitiesCompleted } from '../module/activityStates';

export interface ActivityContainerHeaderProps {
  navigation: Navigation;
  moduleData: LearnerModule;
  isHostedModule?: boolean;
  /** How far the page below the header has been scrolled. */
  scrollValue: Animated.Value;
  onBackPress: () => void;
  onPressShareIcon: () => void;
  isShareDisabled?: boolean;
  showShareSpinner?: boolean;
  /** Left out, the module can't be downloaded. */
  onPressDownloadIcon?: () => void;
  downloadIconSource?: AppImageProps['source'];
  hideDownloadIcon?: boolean;
  isDisableDownloadIcon?: boolean;
  showDownloadSpinner?: boolean;
  spinnerColor?: string;
}

const ICON = 38;
const PADDING = 8;
/** The height of the buttons with the space around them, below the device's own bar. */
export const BUTTONS_HEIGHT = ICON + 2 * PADDING;
const COLOURED_AT = 100;
const clear = (color: string) => ColorHelper(color).alpha(0).css();
/** Classes are left on their own pages. Whoever leaves a module that they have completed would lose it. */
const canLeave = (module: LearnerModule) =>
  module.isUserSelfEnrolledToModule() &&
  !module.isClassRoomModule() &&
  !module.isLiveModule() &&
  !module.isComplete &&
  // The module itself is marked as complete only once its points were shown, or when it is loaded again.
  !areMandatoryActivitiesCompleted({ module, activities: module.activities });

/** The options sheet has to close first, or the share sheet would not open. In milliseconds. */
const SHARE_DELAY = 500;

interface IconProps extends Pick<AppImageProps, 'source' | 'disabled' | 'directionSense' | 'showSpinner'> {
  ground: Animated.AnimatedInterpolation<string>;
  spinnerColor?: string;
  testID: string;
  onPress: () => void;
}

const HeaderIcon = ({ ground, ...props }: IconProps) => (
  <Animated.View style={[styles.icon, { backgroundColor: ground }]}>
    <AppImage
      fontIcon
      size={22}
      tintColor={CurrentTheme.Theme.WHITE}
      spinnerSize={IndicatorSize.SMALL}
      containerStyle={styles.iconArea}
      {...props}
    />
  </Animated.View>
);

const Option = ({
  icon,
  label,
  ...props
}: {
  icon: string;
  label: string;
  testID: string;
  onPress: () => void;
}) => (
  <Touchable {...props} style={styles.option}>
    <AppImage fontIcon renderOnlyIcon source={icon} size={22} tintColor={CurrentTheme.Theme.TEXTCOLORFIVE} />
    <AppText type={TextType.SEMIBOLD} style={styles.optionLabel}>
      {label}
    </AppText>
  </Touchable>
);

/** The buttons over a module's picture. When the page scrolls up, the header gets the brand's colour. */
export function ActivityContainerHeader(props: ActivityContainerHeaderProps) {
  const { moduleData, navigation, scrollValue, spinnerColor } = props;
  const { top, bottom } = useInsets();
  const sidePadding = useSidePadding();
  const sheet = useRef<ModalBoxHandle>(null);
  const later = useLater();

  const fade = (from: string, to: string) =>
    scrollValue.interpolate({ inputRange: [0, COLOURED_AT], outputRange: [from, to], extrapolate: 'clamp' });
  const { PRIMARYCOLOR, ICON_BACKGROUND_COLOR } = CurrentTheme.Theme;
  const ground = fade(ICON_BACKGROUND_COLOR, clear(ICON_BACKGROUND_COLOR));

  const isOnline = useIsOnline();
  const canDownload =
    Boolean(props.onPressDownloadIcon) &&
    Boolean(AppHelper.getAppUser()?.allowOffline()) &&
    isOnline &&
    !props.isHostedModule &&
    !props.hideDownloadIcon;
  const canShare = ApplicationSettingsHelper.enableShareUrl && isOnline;
  const hasOptions = canLeave(moduleData);

  const shareLater = () => {
    sheet.current?.close();
    later(props.onPressShareIcon, SHARE_DELAY);
  };
  const unEnrol = () => {
    if (PlatformHelper.isAndroid()) sheet.current?.close();
    const isHosted = props.isHostedModule === true;
    Module.showUnEnrollModuleAlert({
      moduleId: (isHosted && moduleData.moocModuleId) || moduleData.moduleId,
      name: moduleData.name,
      moduleOptionsRef: sheet,
      isHostedModule: isHosted,
      onUnEnrollModule: () => closeOwnScreen(navigation),
      showProgress: noticeIfSlow,
    });
  };

  let shareIcon: ReactNode = null;
  if (canShare && hasOptions) {
    shareIcon = (
      <HeaderIcon
        ground={ground}
        source={ImageAssets.optionsSVG}
        showSpinner={props.showShareSpinner}
        spinnerColor={spinnerColor}
        onPress={() => sheet.current?.open()}
        testID="module-options"
      />
    );
  } else if (canShare) {
    shareIcon = (
      <HeaderIcon
        ground={ground}
        source={ImageAssets.share}
        disabled={props.isShareDisabled}
        showSpinner={props.showShareSpinner}
        spinnerColor={spinnerColor}
        onPress={props.onPressShareIcon}
        testID="module-share"
      />
    );
  }

  return (
    <>
      <Animated.View style={[styles.strip, { backgroundColor: fade(clear(PRIMARYCOLOR), PRIMARYCOLOR) }]}>
        <AppView animate animation="fadeIn" duration={250} easing="ease-in-out" style={sidePadding}>
          <View style={[styles.icons, { marginTop: top }]}>
            <HeaderIcon
              ground={ground}
              source={ImageAssets.backSVG}
              directionSense
              onPress={props.onBackPress}
              testID="module-back"
            />
            <View style={styles.rest} />
            {canDownload && (
              <HeaderIcon
                ground={ground}
                source={props.downloadIconSource ?? ImageAssets.downloadSVG}
                disabled={props.isDisableDownloadIcon}
                showSpinner={props.showDownloadSpinner}
                spinnerColor={spinnerColor}
                onPress={() => props.onPressDownloadIcon?.()}
                testID="module-download"
              />
            )}
            {shareIcon}
          </View>
        </AppView>
      </Animated.View>
      {canShare && hasOptions && (
        <AppModalBox
          ref={sheet}
          position="bottom"
          animationDuration={250}
          backButtonClose
          backdropPressToClose
          swipeToClose
          style={[styles.sheet, { paddingBottom: bottom + 8 }]}
        >
          <Option
            icon={ImageAssets.share}
            label={CurrentLanguage.Language.header.share}
            onPress={shareLater}
            testID="module-options-share"
          />
          <View style={styles.rule} />
          <Option
            icon={ImageAssets.modulesSVG}
            label={CurrentLanguage.Language.module.unEnroll}
            onPress={unEnrol}
            testID="module-options-unenroll"
          />
        </AppModalBox>
      )}
    </>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  strip: { position: 'absolute', top: 0, start: 0, end: 0, zIndex: 2 },
  icons: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 12,
    paddingVertical: PADDING,
  },
  icon: { width: ICON, height: ICON, borderRadius: ICON / 2 },
  iconArea: { width: ICON, height: ICON, alignItems: 'center', justifyContent: 'center' },
  rest: { flex: 1 },
  sheet: { width: '100%', maxWidth: 500, paddingTop: 8, backgroundColor: Theme.WHITE },
  option: { flexDirection: 'row', alignItems: 'center', gap: 16, height: 56, paddingHorizontal: 20 },
  optionLabel: { flex: 1, color: Theme.TEXTCOLORFIVE },
  rule: { height: 1, marginHorizontal: 20, backgroundColor: Theme.PALEGREY },
});
