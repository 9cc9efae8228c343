import { LinearGradient } from 'expo-linear-gradient';
import {
  type ReactElement,
  type Ref,
  useEffect,
  useImperativeHandle,
  useMemo,
  useRef,
  useState,
} from 'react';
import { Animated, type FlatListProps, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { DashboardWidgetKeys } from '../../core/settings/DashboardWidgetKeys';
import type { DashboardWidgetEntry } from '../../core/settings/dashboardKeys';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { commonHeaderBackgroundColor } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { RouteNames } from '../../shell/RouteNames';
import { AppKeyboardAvoidingView } from '../../ui/AppKeyboardAvoidingView';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { AppRefreshControl } from '../../ui/lists/AppRefreshControl';
import { hasNativeDriver } from '../../ui/motion';
import { BarStyle, StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { useSidePadding } from '../../ui/useSidePadding';
import { HomeScreenHeader, HomeScreenHeaderHeight } from '../header/HomeScreenHeader';
import { getBanners, MaxHeightOfBanner } from './getBanners';
import { getHeaderGeometry } from './headerGeometry';
import { WidgetList, type WidgetListHandle } from './WidgetList';

/** A widget of the dashboard, with the fields that the organisation configured for it. */
export interface DashboardItem extends Partial<DashboardWidgetEntry> {
  /** A value of `DashboardWidgetKeys`, or the longer key of a module list. */
  key: string;
  logInfo?: Record<string, string>;
  /** Set on the to-do widget: the configuration also has a to-do list for chosen skills. */
  hasCustomTodo?: boolean;
  /** Set on the learning progress: the to-do list, which it opens as a screen of its own. */
  todo?: Omit<DashboardItem, 'key'> & { key: number };
}

export interface DashboardHandle {
  /** Scrolls to a widget; an index beyond the list is ignored. */
  onScrollIndex(index: number): void;
}

interface DashboardCollapsibleViewProps {
  ref?: Ref<DashboardHandle>;
  widgetsToRender: DashboardItem[];
  /** None of the widgets has anything to show. */
  isBlank?: boolean;
  renderDashboardWidget: (info: { item: DashboardItem; index: number }) => ReactElement | null;
  getKeyExtractor?: (item: DashboardItem, index: number) => string;
  /** A new value rebuilds the whole list, scrolled to the top. */
  dashboardKey?: number;
  /** Keys of the widgets seen so far. The list re-renders its rows when this changes. */
  onceViewedWidgets?: string[];
  viewablityConfig?: FlatListProps<DashboardItem>['viewabilityConfig'];
  onViewableItemsChanged?: FlatListProps<DashboardItem>['onViewableItemsChanged'];
  /** Free room below the last widget. */
  endSpace?: number;
  refreshing?: boolean;
  onRefresh?: () => void;
  isFocused: boolean;
  navigation: Navigation;
  route: any;
}

const keyOf = ({ key }: DashboardItem) => key;

const EmptyDashboard = () => (
  <AppEmptyDataView
    text={CurrentLanguage.Language.common.threeDots}
    icon={ImageAssets.homeUnFilled}
    fontIcon
    size={100}
    tintColor={CurrentTheme.Theme.BLACK}
    ctrStyle={styles.empty}
  />
);

/**
 * The dashboard's widgets below the home header. If there is a banner, the header covers its top, and turns
 * opaque while the banner scrolls away.
 */
export function DashboardCollapsibleView(props: DashboardCollapsibleViewProps) {
  const { widgetsToRender, renderDashboardWidget, dashboardKey = 0, isFocused, navigation, route } = props;
  const { HOME_SCREEN_HEADER_BG = commonHeaderBackgroundColor, TRANSPARENT } = CurrentTheme.Theme;
  const insets = useSafeAreaInsets();
  const geometry = getHeaderGeometry(insets.top, PlatformHelper.isiOS());
  const list = useRef<WidgetListHandle>(null);
  const scrollY = useRef(new Animated.Value(0)).current;
  const [banners] = useState(getBanners);
  const isBannerAvailable =
    banners.length > 0 && widgetsToRender.some(({ key }) => key === DashboardWidgetKeys.BANNER);

  useImperativeHandle(props.ref, () => ({
    onScrollIndex: (index) => {
      if (index < widgetsToRender.length) list.current?.scrollToIndex({ index, animated: true });
    },
  }));
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new list starts at the top
  useEffect(() => scrollY.setValue(0), [dashboardKey, scrollY]);

  const { onScroll, shadeOpacity, fillOpacity } = useMemo(() => {
    const fade = (end: number, outputRange: number[]) =>
      scrollY.interpolate({ inputRange: [0, end], outputRange, extrapolate: 'clamp' });
    return {
      onScroll: Animated.event([{ nativeEvent: { contentOffset: { y: scrollY } } }], {
        useNativeDriver: hasNativeDriver,
      }),
      shadeOpacity: fade(MaxHeightOfBanner, [1, 0]),
      fillOpacity: fade(MaxHeightOfBanner - geometry.barHeight, [0, 1]),
    };
  }, [scrollY, geometry.barHeight]);

  const sides = useSidePadding();
  return (
    <View style={styles.screen}>
      {isBannerAvailable && isFocused && <StatusBarConfiguration translucent barStyle={BarStyle.LIGHT} />}
      {/* The header comes before the list that it covers, so that the keyboard and screen readers begin here. */}
      <View
        style={[
          styles.header,
          { height: geometry.headerHeight, paddingTop: geometry.paddingTop },
          insets.top === 0 && styles.centred,
        ]}
      >
        <Animated.View
          style={[
            styles.fill,
            { backgroundColor: commonHeaderBackgroundColor, opacity: isBannerAvailable ? fillOpacity : 1 },
          ]}
        />
        <HomeScreenHeader
          routeName={RouteNames.HOME_TAB_TRIGGER}
          navigation={navigation}
          route={route}
          headerBackground={TRANSPARENT}
          isBannerAvailable={isBannerAvailable}
          isBelowStatusBar
        />
      </View>
      <AppKeyboardAvoidingView style={[styles.list, sides]}>
        <WidgetList
          key={dashboardKey}
          ref={list}
          data={widgetsToRender}
          renderItem={renderDashboardWidget}
          keyExtractor={props.getKeyExtractor ?? keyOf}
          extraData={props.onceViewedWidgets}
          viewabilityConfig={props.viewablityConfig}
          onViewableItemsChanged={props.onViewableItemsChanged}
          onScroll={isBannerAvailable ? onScroll : undefined}
          contentContainerStyle={[
            styles.content,
            {
              paddingTop: isBannerAvailable ? 0 : geometry.headerHeight,
              paddingBottom: insets.bottom + (props.endSpace ?? 0),
            },
          ]}
          ListEmptyComponent={EmptyDashboard}
          isBlank={props.isBlank}
          refreshControl={
            <AppRefreshControl
              refreshing={props.refreshing ?? false}
              onRefresh={props.onRefresh}
              enabled={Boolean(props.onRefresh)}
              progressViewOffset={isBannerAvailable ? HomeScreenHeaderHeight : geometry.headerHeight}
            />
          }
          testID="dashboard"
        />
      </AppKeyboardAvoidingView>
      {isBannerAvailable && (
        <Animated.View style={[styles.shade, { opacity: shadeOpacity }]}>
          <LinearGradient
            colors={[HOME_SCREEN_HEADER_BG, TRANSPARENT]}
            locations={[0, 0.45]}
            style={styles.list}
          />
        </Animated.View>
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  list: { flex: 1 },
  content: { flexGrow: 1 },
  empty: { minHeight: 300 },
  shade: {
    position: 'absolute',
    top: 0,
    left: 0,
    width: '100%',
    height: MaxHeightOfBanner,
    zIndex: 2,
    pointerEvents: 'none',
  },
  header: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 3, justifyContent: 'flex-end' },
  centred: { justifyContent: 'center' },
  fill: { position: 'absolute', top: 0, bottom: 0, left: 0, right: 0 },
});
