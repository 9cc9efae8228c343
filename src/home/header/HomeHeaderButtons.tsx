import { __iconData as LayoutGrid } from 'lucide-react-native/icons/layout-grid';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles, commonHeaderTintColor } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { openSearch } from '../../search/openSearch';
import { loadable } from '../../shell/loadable';
import { HeaderIcon, type HeaderIconProps } from '../../shell/navigation/headers/HeaderIcon';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ParamsOfName } from '../../shell/routes';
import { useLazyBox } from '../../shell/useLazyBox';
import { AppText, TextType } from '../../ui/AppText';
import type { GenerateAutomationId } from '../../ui/automation';
import { GlyphIcon } from '../../ui/icons/GlyphIcon';
import { openSystemAddress } from '../../ui/openSystemAddress';
import { Touchable } from '../../ui/Touchable';
import { NotificationBell } from './NotificationBell';

interface HomeHeaderButtonsProps {
  navigation: Navigation;
  generateAutomationId?: GenerateAutomationId;
}

const loadScanner = async () =>
  (await import('../../modules/classroom/attendance/QrCodeAttendanceMarkerView')).QrCodeAttendanceMarkerView;
const QrCodeAttendanceMarkerView = loadable(loadScanner, { isQuiet: true });

const Button = (props: HeaderIconProps) => <HeaderIcon {...props} style={styles.button} />;

/** Marks attendance with a scanned code. The scanner is built at the first press. */
function ScannerButton() {
  const scanner = useLazyBox(loadScanner);
  return (
    <>
      <Button
        icon={ImageAssets.qrCode}
        label={CurrentLanguage.Language.module.scanQRCode}
        testID="header-scan"
        onPress={scanner.open}
      />
      {scanner.isNeeded && (
        <QrCodeAttendanceMarkerView modalRef={scanner.ref} onOpen={scanner.open} onClose={scanner.close} />
      )}
    </>
  );
}

function AllModulesButton({ onPress }: { onPress: () => void }) {
  const { allModules } = CurrentLanguage.Language.header;
  return (
    <Touchable
      onPress={onPress}
      borderLessRipple
      testID="header-all-modules"
      accessibilityLabel={fillTerms(allModules)}
      style={[CommonStyles.topBarButtonContainer, styles.button]}
    >
      <GlyphIcon drawing={LayoutGrid} size={24} color={commonHeaderTintColor} />
    </Touchable>
  );
}

function EnrolNowTile({ onPress }: { onPress: () => void }) {
  return (
    <Touchable onPress={onPress} testID="header-enroll-now" style={styles.tile}>
      <AppText type={TextType.XSSEMIBOLD} uppercase numberOfLines={2} lineHeight={13} style={styles.tileText}>
        {CurrentLanguage.Language.module.enrollNow}
      </AppText>
    </Touchable>
  );
}

/** The buttons at the end of the home header, as far as the organisation has switched them on. */
export function HomeHeaderButtons({ navigation, generateAutomationId }: HomeHeaderButtonsProps) {
  const settings = ApplicationSettingsHelper;
  const { common, header, calendar } = CurrentLanguage.Language;
  const open =
    <Name extends string>(name: Name, params?: ParamsOfName<Name>) =>
    () =>
      navigateToScreen(navigation, name, params);
  const openPage = (url: string) => () => {
    if (openSystemAddress(url)) return;
    navigateToScreen(navigation, RouteNames.CUSTOM_WEB_URL_WITH_PARAMS_VIEW, { url });
  };

  const isBresond = AppHelper.isBresond();
  const buyNowUrl = isBresond && PlatformHelper.isAndroid() ? '' : settings.buyNowSPOCURL;
  const { requestSPOCCallBackURL: callBackUrl, publicZedeURL: zedeUrl } = settings;
  const canSearch =
    AppHelper.isExploreAvailable() &&
    !settings.canShowFullSearchBar &&
    !AppHelper.getAppUser()?.isK12Segment();

  const buttons: [isShown: unknown, button: ReactNode][] = [
    [settings.shouldShowQrScannerInDashboard, <ScannerButton key="qr-code-icon" />],
    [
      canSearch,
      <Button
        key="Search-Icon"
        icon={ImageAssets.searchSVG}
        label={common.inputPlaceholder}
        testID="header-search"
        onPress={open(RouteNames.SEARCH_VIEW)}
      />,
    ],
    [
      settings.getShowAllModules,
      <AllModulesButton
        key="allModules-Icon"
        onPress={() => openSearch('', navigation, { showAllModules: true })}
      />,
    ],
    [
      callBackUrl,
      <Button
        key="Callback-Icon"
        icon={ImageAssets.callbackSVG}
        label={header.callBack}
        testID="header-call-back"
        size={20}
        onPress={openPage(callBackUrl)}
      />,
    ],
    [buyNowUrl && !AppHelper.IsIosInReview, <EnrolNowTile key="SPOC-Icon" onPress={openPage(buyNowUrl)} />],
    [
      zedeUrl,
      <Button
        key="PublicZede"
        icon={ImageAssets.publicZede}
        label={header.moreLearning}
        testID="header-public-zede"
        onPress={openPage(zedeUrl)}
      />,
    ],
    [
      settings.getShowCalender && !isBresond,
      <Button
        key="Calendar-Icon"
        icon={ImageAssets.calendarView}
        label={calendar.title}
        testID="header-calendar"
        uniqueId="1705994282388"
        generateAutomationId={generateAutomationId}
        onPress={open(RouteNames.CALENDAR_VIEW)}
      />,
    ],
    [
      true,
      <NotificationBell
        key="Notification-Icon"
        navigation={navigation}
        generateAutomationId={generateAutomationId}
      />,
    ],
  ];
  return <View style={styles.row}>{buttons.filter(([isShown]) => isShown).map(([, button]) => button)}</View>;
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
  // Buttons may shrink, so that five of them and the title fit on a small phone.
  button: { width: 40, flexShrink: 1 },
  tile: {
    width: 56,
    marginHorizontal: 5,
    paddingHorizontal: 2,
    paddingVertical: 5,
    borderRadius: 5,
    backgroundColor: Theme.WHITE,
  },
  tileText: { color: Theme.PRIMARYCOLOR, textAlign: 'center', letterSpacing: 0.4 },
});
