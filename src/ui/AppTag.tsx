import { memo, type ReactNode } from 'react';
import { type ImageStyle, type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { AppText, TextType } from './AppText';
import { growingHeight } from './growingHeight';
import { hitSlopFor } from './hitSlopFor';
import { AppImage } from './pictures/AppImage';
import { Touchable, type TouchableProps } from './Touchable';

const HEIGHT = 26;

interface AppTagProps {
  text: string | number;
  textType?: TextType;
  textStyle?: StyleProp<TextStyle>;
  maxFontSizeMultiplier?: number;
  /** After the text and never cut off, as in "+3". */
  tailContent?: string;
  /** A glyph name. */
  icon?: string | null;
  iconStyle?: StyleProp<ImageStyle>;
  tintColor?: string;
  /** In place of `icon`. */
  customIcon?: ReactNode;
  /** Hides the text; the indicator itself comes as `customIcon`. */
  showLoadingIcon?: boolean;
  ctrStyle?: StyleProp<ViewStyle>;
  disabled?: boolean;
  onPress?: TouchableProps['onPress'];
  /** Only used on a tag that can be pressed. */
  accessibilityLabel?: string;
  testID?: string;
}

/** A small pill with an icon and a text. */
export const AppTag = memo(function AppTag(props: AppTagProps) {
  const {
    text,
    textType = TextType.XSBOLD,
    textStyle,
    tailContent,
    icon,
    customIcon,
    disabled = true,
    onPress,
    testID,
  } = props;
  const { PRIMARYCOLOR, WHITE } = CurrentTheme.Theme;
  const hasIcon = Boolean(customIcon || icon);
  const label = [{ color: WHITE }, textStyle];
  const pill = [
    styles.pill,
    { backgroundColor: PRIMARYCOLOR },
    props.ctrStyle,
    growingHeight(props.ctrStyle),
  ];
  const content = (
    <>
      {customIcon ||
        (icon ? (
          <AppImage
            fontIcon
            renderOnlyIcon
            source={icon}
            size={14}
            tintColor={props.tintColor ?? WHITE}
            pictureStyles={props.iconStyle}
          />
        ) : null)}
      <View style={[styles.texts, hasIcon && styles.besideIcon]}>
        {!props.showLoadingIcon && (
          <AppText
            type={textType}
            numberOfLines={1}
            maxFontSizeMultiplier={props.maxFontSizeMultiplier}
            style={[label, styles.text]}
          >
            {text}
          </AppText>
        )}
        {tailContent ? (
          <AppText type={textType} numberOfLines={1} style={[label, styles.tail]}>
            {`\u200e${tailContent}`}
          </AppText>
        ) : null}
      </View>
    </>
  );
  if (disabled || !onPress) {
    return (
      <View style={pill} testID={testID}>
        {content}
      </View>
    );
  }
  return (
    <Touchable
      onPress={onPress}
      accessibilityLabel={props.accessibilityLabel}
      hitSlop={hitSlopFor(HEIGHT * 2, HEIGHT)}
      style={pill}
      testID={testID}
    >
      {content}
    </Touchable>
  );
});

const styles = AppStyleSheet.create({
  pill: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    maxWidth: '100%',
    paddingVertical: 5,
    paddingHorizontal: 10,
    ios: { borderRadius: 50 },
    android: { borderRadius: 25 },
  },
  texts: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
  besideIcon: { marginStart: 4 },
  text: { flexShrink: 1 },
  tail: { flexShrink: 0, marginStart: 2, writingDirection: 'ltr' },
});
