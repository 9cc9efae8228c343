import { memo } from 'react';
import {
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { AppHelper } from '../core/AppHelper';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import {
  APP_BUTTON_BORDER_RADIUS,
  APP_BUTTON_HEIGHT,
  APP_BUTTON_HORIZONTAL_PADDING,
} from '../core/theme/CommonStyles';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { AppText, type TextType } from './AppText';
import { ComponentType } from './automation';
import { growingHeight } from './growingHeight';
import { hitSlopFor } from './hitSlopFor';
import { IndicatorSize, LoadingMask } from './LoadingMask';
import { AppImage } from './pictures/AppImage';
import { Touchable, type TouchableProps } from './Touchable';
import { textScale } from './textScale';

export const ButtonTypes = { ALERT: 1, SUCCESS: 2, WARNING: 3, INFO: 4, DEFAULT: 5 } as const;
export type ButtonTypes = (typeof ButtonTypes)[keyof typeof ButtonTypes];

export interface AppButtonProps
  extends Omit<TouchableProps, 'children' | 'style' | 'highlight' | 'componentType'> {
  title: string | number;
  /**
   * What the button acts on, such as the name of its list row. Screen readers say it after the title, since
   * each row has the same button.
   */
  subject?: string;
  type?: ButtonTypes;
  /** Draws a filled box on iOS, too; without it an iOS button is only its label. */
  buttonNeutral?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  touchableStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  textType?: TextType;
  textUppercase?: boolean;
  numberOfLines?: number;
  /** Neutral buttons only: a glyph name (with `fontIcon`) or a picture that ships with the app. */
  image?: any;
  imageStyle?: StyleProp<ImageStyle>;
  fontIcon?: boolean;
  size?: number;
  tintColor?: string;
  directionSense?: boolean;
  /** Has no effect: the icon inside a button is never pressable by itself. */
  renderOnlyIcon?: boolean;
  isRightSidedIcon?: boolean;
  showSpinner?: boolean;
  spinnerColor?: string;
  useForeground?: boolean;
}

/** The width to assume for the touch area: a label makes every button at least this wide. */
const LABEL_WIDTH = 44;

interface Pair {
  fill?: string;
  label?: string;
}

function colorsOf(type: ButtonTypes, disabled: boolean): Pair {
  const { Theme } = CurrentTheme;
  if (disabled) {
    return AppHelper.isThubend()
      ? { fill: Theme.ACCENTCOLOR, label: Theme.PRIMARYCOLOR }
      : { fill: Theme.GREY7, label: Theme.WHITE };
  }
  switch (type) {
    case ButtonTypes.DEFAULT:
      return { fill: AppHelper.isKigolGroup() ? '#EC691E' : Theme.PRIMARYCOLOR, label: Theme.WHITE };
    case ButtonTypes.SUCCESS:
      return { fill: Theme.SUCCESS, label: AppHelper.isThubend() ? Theme.PRIMARYCOLOR : Theme.WHITE };
    case ButtonTypes.ALERT:
      return AppHelper.isFutheisVorour()
        ? { fill: Theme.WHITE, label: Theme.ALERT }
        : { fill: Theme.ALERT, label: Theme.WHITE };
    case ButtonTypes.WARNING:
      return { fill: Theme.WARNING, label: Theme.WHITE };
    case ButtonTypes.INFO:
      return { fill: Theme.INFO, label: Theme.WHITE };
    default:
      return {};
  }
}

const shadowOf = (elevation: number): ViewStyle => ({
  elevation,
  shadowColor: CurrentTheme.Theme.NEUTRALCOLOR,
  ...(elevation > 0 && { shadowOpacity: 0.5, shadowRadius: 3, shadowOffset: { width: 0, height: 1 } }),
});

/** A button with a fixed height gets less padding, or its label would not fit. */
function roomFor({ containerStyle }: AppButtonProps): StyleProp<ViewStyle> {
  const own = growingHeight(containerStyle);
  return own ? [styles.low, own] : undefined;
}

type ContentProps = AppButtonProps & { colors: Pair; elevation: number };

function PlainContent({ colors, elevation, ...props }: ContentProps) {
  const isBare = PlatformHelper.isiOS();
  const label = (
    <AppText
      type={props.textType}
      uppercase={props.textUppercase}
      numberOfLines={props.numberOfLines ?? 2}
      style={[styles.label, props.textStyle, { color: isBare ? colors.fill : colors.label }]}
    >
      {props.title}
    </AppText>
  );
  if (isBare) return label;
  return (
    <View
      style={[styles.box, { backgroundColor: colors.fill, elevation }, props.containerStyle, roomFor(props)]}
    >
      {label}
    </View>
  );
}

function NeutralContent({ colors, elevation, ...props }: ContentProps) {
  const { image, showSpinner = false, spinnerColor = CurrentTheme.Theme.ACCENTCOLOR } = props;
  const isWaiting = showSpinner && !image;
  const picture = props.fontIcon ? styles.glyph : [styles.picture, { tintColor: CurrentTheme.Theme.WHITE }];
  return (
    <View
      style={[
        styles.box,
        { backgroundColor: colors.fill },
        shadowOf(elevation),
        props.containerStyle,
        roomFor(props),
        // Right-to-left layouts mirror this row by themselves, like any other.
        props.isRightSidedIcon && styles.reversed,
        isWaiting && styles.waiting,
      ]}
    >
      {image ? (
        <AppImage
          source={image}
          renderOnlyIcon
          fontIcon={props.fontIcon}
          size={props.size ?? 1}
          tintColor={props.tintColor ?? CurrentTheme.Theme.BLACK}
          directionSense={props.directionSense}
          showSpinner={showSpinner}
          spinnerColor={spinnerColor}
          pictureStyles={[picture, props.imageStyle]}
        />
      ) : null}
      {isWaiting ? (
        <LoadingMask size={IndicatorSize.SMALL} color={spinnerColor} style={styles.spinner} />
      ) : (
        <AppText
          type={props.textType}
          uppercase={props.textUppercase}
          numberOfLines={props.numberOfLines ?? 2}
          style={[
            styles.label,
            { color: colors.label },
            styles.bareLabel,
            image ? styles.labelBesideImage : undefined,
            props.textStyle,
          ]}
        >
          {props.title}
        </AppText>
      )}
    </View>
  );
}

/** The app's button, coloured by its type. */
export const AppButton = memo(function AppButton(props: AppButtonProps) {
  const {
    title,
    subject,
    type = ButtonTypes.DEFAULT,
    buttonNeutral = false,
    disabled = false,
    containerStyle,
    touchableStyle,
    useForeground = true,
    noFeedback = false,
    showSpinner = false,
    textStyle,
    textType,
    textUppercase,
    numberOfLines,
    image,
    imageStyle,
    fontIcon,
    size,
    tintColor,
    directionSense,
    renderOnlyIcon,
    isRightSidedIcon,
    spinnerColor,
    ...touchableProps
  } = props;
  const Content = buttonNeutral ? NeutralContent : PlainContent;
  const { borderRadius = APP_BUTTON_BORDER_RADIUS, height } = StyleSheet.flatten(containerStyle) ?? {};
  const feedback = disabled
    ? {}
    : { highlight: buttonNeutral, rippleInForeground: useForeground, noFeedback };
  return (
    <Touchable
      accessibilityLabel={subject ? `${title}: ${subject}` : String(title)}
      aria-busy={showSpinner}
      hitSlop={typeof height === 'number' ? hitSlopFor(LABEL_WIDTH, height) : undefined}
      {...feedback}
      {...touchableProps}
      disabled={disabled}
      componentType={ComponentType.BUTTON}
      style={[{ borderRadius }, touchableStyle]}
    >
      <Content {...props} colors={colorsOf(type, disabled)} elevation={disabled ? 0 : 3} />
    </Touchable>
  );
});

const styles = AppStyleSheet.create({
  box: {
    flexDirection: 'row',
    justifyContent: 'center',
    alignItems: 'center',
    padding: 8,
    // With larger text the label needs more of the width.
    paddingHorizontal: APP_BUTTON_HORIZONTAL_PADDING / textScale(),
    minHeight: APP_BUTTON_HEIGHT,
    borderRadius: APP_BUTTON_BORDER_RADIUS,
  },
  low: { paddingVertical: 2 },
  reversed: { flexDirection: 'row-reverse' },
  waiting: { minWidth: 100 },
  label: { textAlign: 'center', ios: { padding: 8 } },
  bareLabel: { padding: 0 },
  labelBesideImage: { maxWidth: '95%' },
  glyph: { marginHorizontal: 4 },
  picture: { width: 32, height: 32, marginHorizontal: 6 },
  spinner: { backgroundColor: 'transparent' },
});
