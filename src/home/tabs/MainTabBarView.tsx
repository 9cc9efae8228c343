import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { useContext } from 'react';
import { View } from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { windowSize } from '../../core/device/windowSize';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { GlobalContext } from '../../shell/home/GlobalContext';
import { RouteNames } from '../../shell/RouteNames';
import { registry } from '../../shell/registry';
import { AppText, TextType } from '../../ui/AppText';
import { BottomBar } from '../../ui/BottomBar';
import { Touchable } from '../../ui/Touchable';
import { textScale } from '../../ui/textScale';

/** How far the labels grow with the system's text size: side by side they have little room. */
const LARGEST_LABEL = Math.min(1.3, Math.max(1, windowSize.width / 320));

/** Without the device's safe area below it. */
export const MAIN_TAB_BAR_HEIGHT = 40 + 16 * Math.min(textScale(), LARGEST_LABEL);

export function MainTabBarView({ navigation, state, descriptors, insets }: BottomTabBarProps) {
  const { chat } = CurrentLanguage.Language;
  const { MAIN_BOTTOM_BAR, ACCENTCOLOR, TEXTCOLORTWO } = CurrentTheme.Theme;
  const counts = useContext(GlobalContext);
  const tabs = registry.mainTabs();
  return (
    <BottomBar isBare style={styles.bar}>
      <View style={[styles.row, { marginBottom: insets.bottom }]} accessibilityRole="tablist">
        {state.routes.map((route, index) => {
          const { title = route.name, tabBarIcon } = descriptors[route.key].options;
          const focused = index === state.index;
          const color = focused ? MAIN_BOTTOM_BAR || ACCENTCOLOR : TEXTCOLORTWO;
          const unread = tabs.find(({ key }) => RouteNames[key] === route.name)?.countUnread?.(counts) ?? 0;
          const press = () => {
            const event = navigation.emit({ type: 'tabPress', target: route.key, canPreventDefault: true });
            if (!focused && !event.defaultPrevented) navigation.navigate(route.name, route.params);
          };
          return (
            <Touchable
              key={route.key}
              onPress={press}
              borderLessRipple
              accessibilityRole="tab"
              aria-selected={focused}
              accessibilityLabel={unread > 0 ? `${title}, ${chat.unread} ${unread}` : title}
              testID={`main-tab-${route.name}`}
              style={[
                styles.tab,
                { minWidth: `${85 / state.routes.length}%` },
                PlatformHelper.isiPad() && styles.wideTab,
              ]}
            >
              {typeof tabBarIcon === 'function' && tabBarIcon({ focused, color, size: 24 })}
              <AppText
                type={TextType.XSMEDIUM}
                numberOfLines={1}
                maxFontSizeMultiplier={LARGEST_LABEL}
                style={{ color }}
              >
                {title}
              </AppText>
            </Touchable>
          );
        })}
      </View>
    </BottomBar>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  bar: { backgroundColor: Theme.WHITE, ...CommonStyles.shadowView },
  row: { flexDirection: 'row', height: MAIN_TAB_BAR_HEIGHT },
  // On a narrow phone, a long label takes some of the room that short ones leave.
  tab: {
    flexGrow: 1,
    flexShrink: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    paddingHorizontal: 1,
  },
  wideTab: { flexDirection: 'row', gap: 10 },
});
