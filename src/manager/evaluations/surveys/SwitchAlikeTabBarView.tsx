import { type StyleProp, View, type ViewStyle } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../../ui/AppText';
import { Touchable } from '../../../ui/Touchable';
import type { AppTabBarProps } from '../../../ui/tabs/AppTabBar';
import { openTab } from '../../../ui/tabs/openTab';
import { textScale } from '../../../ui/textScale';

interface SwitchAlikeTabBarViewProps
  extends Pick<AppTabBarProps, 'state' | 'descriptors' | 'navigation' | 'jumpTo' | 'position'> {
  style?: StyleProp<ViewStyle>;
}

/** A tab bar that looks like a switch. */
export function SwitchAlikeTabBarView(props: SwitchAlikeTabBarViewProps) {
  const { state, descriptors, navigation, style } = props;
  return (
    <View style={[styles.bar, style]}>
      <View accessibilityRole="tablist" style={styles.pill}>
        {state.routes.map(({ key, name, params }, index) => {
          const isActive = index === state.index;
          const { tabBarLabel, title } = descriptors[key]?.options ?? {};
          const press = () => {
            const event = navigation.emit({ type: 'tabPress', target: key, canPreventDefault: true });
            if (!isActive && !event.defaultPrevented) openTab(props, { key, name, params });
          };
          return (
            <Touchable
              key={key}
              noFeedback
              accessibilityRole="tab"
              aria-selected={isActive}
              accessibilityLabel={tabBarLabel ?? title ?? name}
              onPress={press}
              style={[styles.segment, isActive && styles.active]}
            >
              <AppText
                type={TextType.SEMIBOLD}
                numberOfLines={1}
                style={isActive ? styles.activeLabel : styles.label}
              >
                {tabBarLabel ?? title ?? name}
              </AppText>
            </Touchable>
          );
        })}
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  bar: { alignItems: 'center', paddingVertical: 12, backgroundColor: Theme.BACKGROUNDCOLOR },
  pill: {
    flexDirection: 'row',
    minWidth: '80%',
    maxWidth: '96%',
    minHeight: 40,
    overflow: 'hidden',
    borderWidth: 1,
    borderRadius: 20,
    borderColor: Theme.GREY13,
    backgroundColor: Theme.WHITE,
  },
  // With large text, longer labels get more room.
  segment: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: textScale() > 1 ? 'auto' : 0,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
  },
  active: { backgroundColor: Theme.PRIMARYCOLOR },
  label: { color: Theme.TEXTCOLOR },
  activeLabel: { color: Theme.WHITE },
});
