import { Animated, type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { FontFamily, FontSizes } from '../../core/theme/fonts';
import { weightOf } from '../textStyles';
import { usableRange } from './tabPosition';

interface AnimatedTabLabelProps {
  position: Animated.AnimatedInterpolation<number>;
  inputRange: number[];
  inactiveTintColor?: string;
  activeTintColor?: string;
  label: string;
  /** A colour in either style replaces the animated one. */
  labelStyle?: StyleProp<TextStyle>;
  customLabelStyle?: StyleProp<TextStyle>;
}

/** A tab's label. Its colour changes while the user swipes between tabs. */
export function AnimatedTabLabel({
  position,
  inputRange,
  inactiveTintColor = '#000000',
  activeTintColor = '#000000',
  label,
  labelStyle,
  customLabelStyle,
}: AnimatedTabLabelProps) {
  const own = StyleSheet.flatten([labelStyle, customLabelStyle]);
  const range = usableRange(inputRange);
  const color = position.interpolate({
    inputRange: range,
    outputRange: [inactiveTintColor, activeTintColor, inactiveTintColor].slice(0, range.length),
    extrapolate: 'clamp',
  });
  return (
    <Animated.Text
      numberOfLines={1}
      allowFontScaling={AppHelper.allowFontScaling}
      ellipsizeMode="tail"
      style={[
        styles.label,
        labelStyle,
        customLabelStyle,
        { fontWeight: weightOf(own?.fontFamily ?? FontFamily.BOLD), color: own?.color ?? color },
      ]}
    >
      {label}
    </Animated.Text>
  );
}

const styles = StyleSheet.create({
  label: { fontSize: FontSizes.NORMAL, fontFamily: FontFamily.BOLD },
});
