import { memo } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { AppText, TextType } from './AppText';
import { AppView } from './AppView';
import { Spinner } from './Spinner';

export const IndicatorSize = { LARGE: 'large', SMALL: 'small' } as const;
export type IndicatorSize = (typeof IndicatorSize)[keyof typeof IndicatorSize];

interface LoadingMaskProps {
  animate?: boolean;
  color?: string;
  size?: IndicatorSize;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  text?: string;
  textStyle?: StyleProp<TextStyle>;
  textType?: TextType;
}

/** The spinner that fills a screen, a widget or a slot while something loads. */
export const LoadingMask = memo(function LoadingMask({
  animate = true,
  color = CurrentTheme.Theme.ACCENTCOLOR,
  size = IndicatorSize.LARGE,
  style,
  testID,
  text = '',
  textStyle,
  textType = TextType.NORMAL,
}: LoadingMaskProps) {
  return (
    <View style={[styles.mask, style]} testID={testID || undefined} accessibilityLiveRegion="polite">
      <AppView animate={animate} animation="pulse" duration={500} easing="ease-in-out">
        <Spinner color={color} size={size} />
      </AppView>
      {text !== '' && (
        <AppText type={textType} style={[styles.text, textStyle]}>
          {text}
        </AppText>
      )}
    </View>
  );
});

const styles = AppStyleSheet.create({
  mask: {
    flex: 1,
    justifyContent: 'center',
    alignItems: 'center',
    backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR,
  },
  text: { color: CurrentTheme.Theme.ACCENTCOLOR, margin: 10, textAlign: 'center' },
});
