import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { AppText, TextType } from './AppText';
import { AppImage } from './pictures/AppImage';
import { Touchable } from './Touchable';
import { textScale } from './textScale';

interface AppDropdownButtonProps {
  /** The current choice. */
  text: string;
  /** Opens the list. */
  onPress: () => void;
  canRenderGradient?: boolean;
  arrowColor?: string;
  canUppercaseText?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  innerContainerStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** Shows what is chosen from a drop-down list, and opens it. */
export const AppDropdownButton = memo(function AppDropdownButton({
  text,
  onPress,
  canRenderGradient = true,
  arrowColor = CurrentTheme.Theme.WHITE,
  canUppercaseText = true,
  containerStyle,
  innerContainerStyle,
  textStyle,
}: AppDropdownButtonProps) {
  const { METRICS_REPORT_GRADIENT_COLOR_1, METRICS_REPORT_GRADIENT_COLOR_2 } = CurrentTheme.Theme;
  const box = [styles.inner, innerContainerStyle];
  const content = (
    <>
      <AppText
        type={TextType.XSNORMAL}
        numberOfLines={1}
        uppercase={canUppercaseText}
        style={[styles.text, textStyle]}
      >
        {text}
      </AppText>
      <AppImage
        fontIcon
        renderOnlyIcon
        source={ImageAssets.downArrowSVG}
        size={18}
        tintColor={arrowColor}
        pictureStyles={styles.arrow}
      />
    </>
  );
  return (
    <Touchable onPress={onPress} aria-haspopup="listbox" style={[styles.outer, containerStyle]}>
      {canRenderGradient ? (
        <LinearGradient
          colors={[METRICS_REPORT_GRADIENT_COLOR_2, METRICS_REPORT_GRADIENT_COLOR_1]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={box}
        >
          {content}
        </LinearGradient>
      ) : (
        <View style={box}>{content}</View>
      )}
    </Touchable>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  outer: { width: 110 * Math.min(textScale(), 1.6), height: 37 },
  inner: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderRadius: 20,
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  text: { flex: 1, textAlign: 'center', color: Theme.WHITE },
  arrow: { marginStart: 5 },
});
