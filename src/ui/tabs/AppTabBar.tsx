import { LinearGradient } from 'expo-linear-gradient';
import { type ComponentRef, useEffect, useMemo, useRef, useState } from 'react';
import {
  Animated,
  type ImageStyle,
  type ScrollView,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { deviceInfo } from '../../platform/device';
import { RowScroll } from '../lists/RowScroll';
import { rowOffset } from '../lists/rowOffset';
import { hasNativeDriver } from '../motion';
import { AppImage } from '../pictures/AppImage';
import { Touchable } from '../Touchable';
import { textScale } from '../textScale';
import { AnimatedTabBorder } from './AnimatedTabBorder';
import { AnimatedTabLabel } from './AnimatedTabLabel';
import { openTab, type PressedTabBar } from './openTab';

const MAX_IN_PLACE = 1.2;

interface TabRoute {
  key: string;
  name: string;
  params?: object;
}

export interface AppTabBarProps extends PressedTabBar {
  state: { routes: TabRoute[]; index: number };
  descriptors: Record<string, { options: any }>;
  /** The animated position between the tabs, if the navigator has one. */
  position?: Animated.AnimatedInterpolation<number>;
  activeTintColor?: string;
  inactiveTintColor?: string;
  style?: StyleProp<ViewStyle>;
  scrollEnabled?: boolean;
  /** How far the bar scrolls for each tab. */
  scrollWidth?: number;
  showDropDown?: boolean;
  onPressDropDown?: () => void;
  hideBorderStyle?: boolean;
  labelStyle?: StyleProp<TextStyle>;
  activeLabelStyle?: StyleProp<TextStyle>;
  inactiveLabelStyle?: StyleProp<TextStyle>;
  tabBarContainerStyle?: StyleProp<ViewStyle>;
  tabBarItemStyle?: StyleProp<ViewStyle>;
  tabBarItemInnerStyle?: StyleProp<ViewStyle>;
  scrollViewContainerStyle?: StyleProp<ViewStyle>;
  borderStyle?: StyleProp<ViewStyle>;
  gradientColors?: unknown[];
  dropDownStyle?: StyleProp<ImageStyle>;
  inActiveStyle?: StyleProp<ViewStyle>;
}

type Colors = [string, string, ...string[]];

const groundColor = () => CurrentTheme.Theme.BACKGROUNDCOLOR || '#FFFFFF';

function readColor(color: unknown): string {
  if (!ColorHelper.valid(color)) return groundColor();
  return typeof color === 'string' ? color : ColorHelper(color as string).hex();
}

function gradientOf(colors: unknown[] | undefined): Colors {
  const read = (colors ?? []).map(readColor);
  const [first = groundColor(), second = first, ...more] = read;
  return [first, second, ...more];
}

/**
 * The active index as an animated position, for navigators without one. The position that iPhones report
 * counts from the left, even in right-to-left layouts.
 */
function usePosition(given: AppTabBarProps['position'], index: number) {
  const [own] = useState(() => new Animated.Value(index));
  useEffect(() => own.setValue(index), [own, index]);
  const isCountedBack = LocalesHelper.isRTL() && deviceInfo.platform === 'ios' && !deviceInfo.isBrowser;
  return useMemo(
    () => (!isCountedBack && given) || own.interpolate({ inputRange: [0, 1], outputRange: [0, 1] }),
    [given, own, isCountedBack],
  );
}

/** The tab bar of the app's tab navigators: `tabBar={(props) => <AppTabBar {...props} />}`. */
export function AppTabBar(props: AppTabBarProps) {
  const { state, descriptors, navigation, scrollWidth = 50 } = props;
  // Large labels do not fit side by side, so the bar has to scroll.
  const scrollEnabled = props.scrollEnabled || textScale() > MAX_IN_PLACE;
  const { showDropDown = false, style, dropDownStyle } = props;
  const position = usePosition(props.position, state.index);
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const contentWidth = useRef(0);
  const barWidth = useRef(0);
  const showActive = () => {
    if (!scrollEnabled) return;
    const passed = state.index * scrollWidth;
    scroller.current?.scrollTo({
      x: rowOffset(passed, contentWidth.current - barWidth.current),
      animated: true,
    });
  };
  useEffect(showActive, [scrollEnabled, scrollWidth, state.index]);

  const activeOptions = descriptors[state.routes[state.index].key]?.options ?? {};
  const { PRIMARYCOLOR, TEXTCOLORTWO } = CurrentTheme.Theme;
  const activeTint = props.activeTintColor ?? activeOptions.tabBarActiveTintColor ?? PRIMARYCOLOR;
  const inactiveTint = props.inactiveTintColor ?? activeOptions.tabBarInactiveTintColor ?? TEXTCOLORTWO;
  const { backgroundColor } = StyleSheet.flatten(style) ?? {};

  const press = (route: TabRoute, isActive: boolean) => {
    const event = navigation.emit({ type: 'tabPress', target: route.key, canPreventDefault: true });
    // Pass the tab's parameters again: otherwise, it would lose them, and with them the count in its label.
    if (!isActive && !event.defaultPrevented) openTab(props, route);
    else if (showDropDown) props.onPressDropDown?.();
  };

  const drawTab = (route: TabRoute, index: number) => {
    const isActive = index === state.index;
    const options = descriptors[route.key]?.options ?? {};
    const label = options.tabBarLabel ?? options.title ?? route.name;
    const tint = isActive ? activeTint : inactiveTint;
    const inputRange = [index - 1, index, index + 1];
    return (
      <LinearGradient
        key={route.key}
        colors={gradientOf(isActive ? props.gradientColors : undefined)}
        style={[!scrollEnabled && styles.share, props.tabBarItemStyle]}
      >
        <Touchable
          onPress={() => press(route, isActive)}
          accessibilityRole="tab"
          aria-selected={isActive}
          accessibilityLabel={options.tabBarAccessibilityLabel ?? label}
          testID={options.tabBarButtonTestID}
          style={[styles.tab, style, !isActive && props.inActiveStyle]}
        >
          <View style={[styles.content, props.tabBarItemInnerStyle]}>
            {options.tabBarIcon ? (
              <AppImage
                source={options.tabBarIcon}
                fontIcon
                renderOnlyIcon
                size={18}
                tintColor={tint}
                pictureStyles={dropDownStyle}
              />
            ) : null}
            <AnimatedTabLabel
              position={position}
              inputRange={inputRange}
              activeTintColor={activeTint}
              inactiveTintColor={inactiveTint}
              label={label}
              // On phones the pager moves its position natively, where a text's colour can't follow.
              labelStyle={[hasNativeDriver && { color: tint }, props.labelStyle]}
              customLabelStyle={isActive ? props.activeLabelStyle : props.inactiveLabelStyle}
            />
            {isActive && showDropDown && (
              <AppImage
                source={ImageAssets.downArrowSVG}
                fontIcon
                renderOnlyIcon
                size={18}
                tintColor={activeTint}
                pictureStyles={dropDownStyle}
              />
            )}
          </View>
          {!props.hideBorderStyle && (
            <AnimatedTabBorder
              position={position}
              inputRange={inputRange}
              activeTintColor={activeTint}
              borderStyle={props.borderStyle}
            />
          )}
        </Touchable>
      </LinearGradient>
    );
  };

  return (
    <View
      style={[styles.bar, props.tabBarContainerStyle, backgroundColor !== undefined && { backgroundColor }]}
    >
      <RowScroll
        ref={scroller}
        scrollEnabled={scrollEnabled}
        bounces={false}
        overScrollMode="never"
        showsHorizontalScrollIndicator={false}
        onLayout={({ nativeEvent }) => {
          barWidth.current = nativeEvent.layout.width;
          if (LocalesHelper.isRTL()) showActive();
        }}
        onContentSizeChange={(width) => {
          contentWidth.current = width;
          if (LocalesHelper.isRTL()) showActive();
        }}
        automaticallyAdjustContentInsets={false}
        keyboardShouldPersistTaps="handled"
        accessibilityRole="tablist"
        contentContainerStyle={[
          styles.tabs,
          !scrollEnabled && styles.allInPlace,
          props.scrollViewContainerStyle,
        ]}
      >
        {state.routes.map(drawTab)}
      </RowScroll>
    </View>
  );
}

const styles = AppStyleSheet.create({
  bar: { flexDirection: 'row', minHeight: 43 },
  tabs: { flexDirection: 'row', flexWrap: 'nowrap' },
  allInPlace: { width: '100%' },
  share: { flex: 1 },
  tab: { flex: 1, alignItems: 'center', justifyContent: 'flex-end' },
  content: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingHorizontal: 8,
  },
});
