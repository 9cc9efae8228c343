import { Animated, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { usableRange } from './tabPosition';

interface AnimatedTabBorderProps {
  position: Animated.AnimatedInterpolation<number>;
  inputRange: number[];
  activeTintColor: string;
  borderStyle?: StyleProp<ViewStyle>;
}

/** The line under a tab. It fades in and out while the user swipes between tabs. */
export function AnimatedTabBorder({
  position,
  inputRange,
  activeTintColor,
  borderStyle,
}: AnimatedTabBorderProps) {
  const range = usableRange(inputRange);
  const opacity = position.interpolate({
    inputRange: range,
    outputRange: [0, 1, 0].slice(0, range.length),
    extrapolate: 'clamp',
  });
  const ground = CurrentTheme.Theme.TRANSPARENT || 'transparent';
  const backgroundColor = position.interpolate({
    inputRange: range,
    outputRange: [ground, activeTintColor, ground].slice(0, range.length),
    extrapolate: 'clamp',
  });
  return <Animated.View style={[styles.border, { opacity, backgroundColor }, borderStyle]} />;
}

const styles = StyleSheet.create({
  border: { height: 4, width: '100%', borderTopLeftRadius: 4, borderTopRightRadius: 4 },
});
