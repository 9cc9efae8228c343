import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../AppText';
import { Touchable } from '../Touchable';

export interface SwitchRoute {
  name: string;
  label: string;
  onPress: (navigation: Navigation) => void;
}

interface SwitchViewProps {
  routes: SwitchRoute[];
  activeName: string;
  navigation: Navigation;
  tabInnerStyle?: StyleProp<ViewStyle>;
  inActiveStyle?: StyleProp<ViewStyle>;
  activeTextStyle?: StyleProp<TextStyle>;
}

/** A pill-shaped switch between a few related screens. */
export function SwitchView(props: SwitchViewProps) {
  const { routes, activeName, navigation } = props;
  return (
    <View style={styles.row}>
      <View style={[styles.pill, props.tabInnerStyle]} accessibilityRole="tablist">
        {routes.map(({ name, label, onPress }) => {
          const isActive = name === activeName;
          return (
            <Touchable
              key={name}
              onPress={() => onPress(navigation)}
              accessibilityRole="tab"
              aria-selected={isActive}
              testID={`switch-${name}`}
              style={[styles.segment, isActive ? styles.active : props.inActiveStyle]}
            >
              <AppText
                type={TextType.XSSEMIBOLD}
                numberOfLines={1}
                maxFontSizeMultiplier={1.2}
                style={[styles.label, isActive && [styles.activeLabel, props.activeTextStyle]]}
              >
                {label}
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
  row: { flex: 1, flexDirection: 'row', justifyContent: 'center', alignItems: 'center' },
  pill: {
    flexDirection: 'row',
    height: 35,
    width: '65%',
    minWidth: 180,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: Theme.WHITE,
    overflow: 'hidden',
  },
  segment: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 25,
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  active: { backgroundColor: Theme.WHITE },
  label: { paddingHorizontal: 4, color: Theme.WHITE, opacity: 0.8 },
  activeLabel: { color: Theme.PRIMARYCOLOR, opacity: 1 },
});
