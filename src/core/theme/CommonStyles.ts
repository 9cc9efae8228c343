import { windowSize } from '../device/windowSize';
import { AppStyleSheet } from './AppStyleSheet';
import { ColorHelper } from './ColorHelper';
import { CurrentTheme } from './CurrentTheme';
import { FontFamily, FontSizes, FontWeights } from './fonts';

export { SNACKBAR_DURATION } from './constants';

const { Theme } = CurrentTheme;

export const commonHeaderTintColor = Theme.APP_BAR_TINT_COLOR || Theme.WHITE;
export const commonHeaderBackgroundColor = Theme.APP_BAR_COLOR || Theme.PRIMARYCOLOR;
export const statusBarColor = Theme.STATUS_BAR_COLOR || Theme.PRIMARYCOLOR;

export const EMPTY_VIEW_SVG_WIDTH = 150;
export const EMPTY_VIEW_SVG_HEIGHT = 150;
export const EMPTY_VIEW_ICON_WIDTH = 60;
export const EMPTY_VIEW_ICON_HEIGHT = 60;
export const EMPTY_VIEW_FONT_ICON_SIZE = 60;
export const DASHBOARD_BOTTOM_MARGIN = 10;
export const DASHBOARD_ITEM_PADDING = 10;
export const APP_BUTTON_HEIGHT = 42;
export const APP_BUTTON_HORIZONTAL_PADDING = 20;
export const APP_BUTTON_BORDER_RADIUS = 4;
export const APP_BUTTON_SECONDARY_BORDER_RADIUS = 21;

const faintBrand = ColorHelper(Theme.PRIMARYCOLOR).alpha(0.05).css();

export const CommonStyles = AppStyleSheet.create({
  flex: { flex: 1 },
  noFlex: { flex: 0 },
  flexRow: { flexDirection: 'row' },
  flexRowReverse: { flexDirection: 'row-reverse' },
  flexColumn: { flexDirection: 'column' },
  centered: { flex: 1, justifyContent: 'center', alignItems: 'center' },
  alignCentered: { alignItems: 'center' },
  centerAligned: { flex: 1, justifyContent: 'center', marginTop: 196 },
  fullWidth: { width: '100%' },
  fullHeight: { height: '100%' },
  deviceHeightWidth: { height: windowSize.height, width: windowSize.width },
  relativePosition: { position: 'relative' },
  absolutePositionOnly: { position: 'absolute' },
  webViewLoaderStyle: { position: 'absolute', height: '100%', width: '100%' },
  noOverflow: { overflow: 'hidden' },
  zeroOpacity: { opacity: 0 },
  noDisplay: { display: 'none' },
  hideShadow: { shadowOpacity: 0, elevation: 0 },
  shadowView: {
    shadowColor: Theme.SHADOW_COLOR,
    shadowOffset: { width: 0, height: 0 },
    shadowRadius: 3,
    shadowOpacity: 1,
    elevation: 8,
  },
  bgColor: { backgroundColor: Theme.BACKGROUNDCOLOR },
  headerStyle: {
    backgroundColor: commonHeaderBackgroundColor,
    elevation: 0,
    borderBottomWidth: 0,
  },
  headerTitleStyle: {
    color: commonHeaderTintColor,
    fontFamily: FontFamily.BOLD,
    fontSize: FontSizes.NORMAL,
    letterSpacing: -0.4,
    android: { fontWeight: FontWeights.NORMAL },
  },
  topBarButtonContainer: { height: 44, width: 44, justifyContent: 'center', alignItems: 'center' },
  alertColor: { color: Theme.ALERT },
  loginAlertColor: { color: Theme.WHITE },
  successColor: { color: Theme.SUCCESS },
  updateColor: { color: Theme.TEXTCOLORWHITE || Theme.SUCCESS },
  chatNotification: { top: -5, end: -4 },
  emptyViewContainer: { padding: 20 },
  emptyViewContainerWhite: { padding: 20, backgroundColor: Theme.WHITE },
  emptyViewMargin: { marginTop: 40, marginBottom: 30 },
  emptyText: { color: Theme.TEXTCOLORFIVE, marginTop: 10 },
  emptyIconRowContainer: {
    height: 50,
    width: 50,
    borderRadius: 50,
    justifyContent: 'center',
    alignItems: 'center',
    backgroundColor: faintBrand,
  },
  emptyIconContainer: {
    height: 80,
    width: 80,
    borderRadius: 80,
    justifyContent: 'center',
    alignItems: 'center',
    backgroundColor: faintBrand,
  },
});
