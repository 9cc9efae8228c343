import { View } from 'react-native';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { AppText, TextType } from '../ui/AppText';
import { Touchable } from '../ui/Touchable';
import { openTab, type PressedTabBar } from '../ui/tabs/openTab';

interface AppTabBarViewNewProps extends PressedTabBar {
  state: { routes: { key: string; name: string }[]; index: number };
  descriptors: Record<string, { options: any }>;
}

/** The tabs of reports and coachings: all in one row, with a bar under the current one. */
export function AppTabBarViewNew({ state, descriptors, navigation, jumpTo }: AppTabBarViewNewProps) {
  const focused = state.routes[state.index];
  if (descriptors[focused.key].options.tabBarVisible === false) return null;

  const press = ({ key, name }: { key: string; name: string }) => {
    const event = navigation.emit({ type: 'tabPress', target: key, canPreventDefault: true });
    if (key !== focused.key && !event.defaultPrevented) openTab({ navigation, jumpTo }, { key, name });
  };
  return (
    <View accessibilityRole="tablist" style={styles.bar}>
      {state.routes.map((route) => {
        const { tabBarLabel, title } = descriptors[route.key].options;
        const isFocused = route.key === focused.key;
        return (
          <Touchable
            key={route.key}
            accessibilityRole="tab"
            aria-selected={isFocused}
            onPress={() => press(route)}
            style={styles.tab}
          >
            <AppText
              type={isFocused ? TextType.SEMIBOLD : TextType.NORMAL}
              maxFontSizeMultiplier={1.3}
              style={[styles.label, !isFocused && styles.other]}
            >
              {tabBarLabel ?? title ?? route.name}
            </AppText>
            {isFocused && <View style={styles.indicator} />}
          </Touchable>
        );
      })}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  bar: {
    flexDirection: 'row',
    justifyContent: 'space-around',
    width: '100%',
    height: 50,
    backgroundColor: Theme.WHITE,
  },
  tab: { height: '100%', justifyContent: 'flex-end', paddingBottom: 10, paddingEnd: 10 },
  label: { color: Theme.BLACK },
  other: { color: Theme.GREY10 },
  indicator: {
    position: 'absolute',
    bottom: 0,
    start: 0,
    width: '88%',
    height: 4,
    borderRadius: 2,
    backgroundColor: Theme.PRIMARYCOLOR,
  },
});
