import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { AppText, TextType } from './AppText';

interface NotificationDotsProps {
  /** Without a number above 0 the dot is empty. */
  count?: number;
  containerStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  textType?: TextType;
  oddSize?: boolean;
}

/** The badge in the corner of an icon. */
export function NotificationDots(props: NotificationDotsProps) {
  const { count = 0, textType = TextType.XXSBOLD, oddSize = false } = props;
  const { ACCENTCOLOR, WHITE } = CurrentTheme.Theme;
  return (
    <View style={[styles.dot, { backgroundColor: ACCENTCOLOR }, props.containerStyle]}>
      {count > 0 && (
        <AppText
          type={textType}
          oddSize={oddSize}
          numberOfLines={1}
          allowFontScaling={false}
          style={[{ color: WHITE }, props.textStyle]}
        >
          {count}
        </AppText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  dot: {
    position: 'absolute',
    top: 0,
    end: 0,
    minWidth: 14,
    height: 14,
    paddingHorizontal: 2,
    borderRadius: 7,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
});
