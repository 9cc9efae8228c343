import { memo, useState } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { SvgAsset } from '../../core/theme/SvgAssets';
import { type AutomationProps, automationProps, ComponentType } from '../automation';
import { hitSlopFor } from '../hitSlopFor';
import { hasGlyph } from '../icons/GlyphIcon';
import { glyphLabel } from '../icons/glyphLabel';
import { NamedGlyph } from '../icons/NamedGlyph';
import { pictureLabel } from '../icons/pictureLabel';
import { VectorIcon } from '../icons/VectorIcon';
import type { VectorIconSet } from '../icons/vectorIcons';
import { IndicatorSize } from '../LoadingMask';
import { Spinner } from '../Spinner';
import { Touchable, type TouchableProps } from '../Touchable';
import { CachedImage, type PictureSource } from './CachedImage';
import { LazySVGView } from './LazySVGView';

export interface AppImageProps extends AutomationProps {
  /** A glyph name, a record with `uri` or a picture that ships with the app. */
  source: PictureSource;
  fontIcon?: boolean;
  vectorIcon?: boolean;
  vectorIconType?: VectorIconSet;
  /** Drawn when the icon font lacks the glyph. */
  svgName?: SvgAsset | null;
  size?: number;
  tintColor?: string;
  pictureStyles?: StyleProp<ImageStyle>;
  /** Glyphs only: a spinner in the glyph's place. */
  showSpinner?: boolean;
  spinnerColor?: string;
  spinnerSize?: IndicatorSize;
  spinnerContainerStyles?: StyleProp<ViewStyle>;
  /** For arrows and the like: turned round in right-to-left layouts. */
  directionSense?: boolean;
  onLoadEnd?: () => void;
  /** Never pressable: for use inside another touchable. */
  renderOnlyIcon?: boolean;
  onPress?: TouchableProps['onPress'];
  onLongPress?: TouchableProps['onLongPress'];
  disabled?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  borderLessRipple?: boolean;
  useForeground?: boolean;
  touchBounds?: TouchableProps['hitSlop'];
  noFeedback?: boolean;
  testID?: string;
  /**
   * What screen readers say: what the picture shows, or what a press on it does. Common glyph buttons have a
   * label of their own. A picture without one is skipped, unless it can be pressed.
   */
  accessibilityLabel?: string;
}

type Names = Pick<AppImageProps, 'testID' | 'accessibilityLabel'>;

function WaitingSpinner({
  spinnerColor,
  spinnerSize = IndicatorSize.SMALL,
  spinnerContainerStyles,
}: AppImageProps) {
  return (
    <View style={[styles.spinner, spinnerContainerStyles]}>
      <Spinner color={spinnerColor ?? CurrentTheme.Theme.ACCENTCOLOR} size={spinnerSize} />
    </View>
  );
}

const isRemote = (source: PictureSource) =>
  typeof source === 'object' && source !== null && 'uri' in source && /^https?:/i.test(source.uri ?? '');

function Picture({ names, style, ...props }: AppImageProps & { names: Names; style: StyleProp<ImageStyle> }) {
  const { source, onLoadEnd } = props;
  const [isLoading, setLoading] = useState(() => isRemote(source));
  return (
    <>
      {isLoading && <WaitingSpinner {...props} />}
      <CachedImage
        source={source}
        style={style}
        onLoadEnd={() => {
          setLoading(false);
          onLoadEnd?.();
        }}
        {...names}
        {...pictureLabel(names.accessibilityLabel)}
      />
    </>
  );
}

function Drawing({ names, ...props }: AppImageProps & { names: Names }) {
  const { source, size = 1, tintColor = CurrentTheme.Theme.NEUTRALCOLOR, pictureStyles, svgName } = props;
  const style = [pictureStyles, props.directionSense && LocalesHelper.isRTL() && styles.turned];
  const isGlyph = props.vectorIcon || props.fontIcon;
  if (!isGlyph) return <Picture {...props} names={names} style={style} />;
  const box = style as StyleProp<ViewStyle>;
  if (!props.vectorIcon && props.showSpinner) {
    // Keeps the size of the glyph, so that nothing around it moves.
    return (
      <View style={[{ minWidth: size, minHeight: size }, box]}>
        <WaitingSpinner {...props} />
      </View>
    );
  }

  const looks = { size, color: tintColor, style: box, ...names };
  if (props.vectorIcon) return <VectorIcon set={props.vectorIconType} name={source} {...looks} />;
  if (hasGlyph(source)) return <NamedGlyph name={source} {...looks} />;
  if (!svgName) return null;
  return (
    <LazySVGView
      source={svgName}
      width={size}
      height={size}
      fill={tintColor}
      containerStyle={box}
      {...names}
    />
  );
}

/** A glyph, an icon or a picture, pressable when it has something to do. */
export const AppImage = memo(function AppImage(props: AppImageProps) {
  const {
    onPress,
    onLongPress,
    containerStyle,
    uniqueId = '',
    generateAutomationId,
    testID,
    accessibilityLabel,
  } = props;
  const kind = props.vectorIcon || props.fontIcon ? ComponentType.ICON : ComponentType.IMAGE;
  const isControl = !props.renderOnlyIcon && Boolean(onPress || onLongPress);
  const names = isControl
    ? {}
    : automationProps(generateAutomationId?.(uniqueId, kind), testID, accessibilityLabel);
  const drawing = <Drawing {...props} names={names} />;

  if (props.renderOnlyIcon) return drawing;
  if (!isControl) return <View style={containerStyle}>{drawing}</View>;
  return (
    <Touchable
      onPress={onPress ?? ignore}
      onLongPress={onLongPress}
      disabled={props.disabled}
      style={containerStyle}
      borderLessRipple={props.borderLessRipple ?? true}
      rippleInForeground={props.useForeground}
      noFeedback={props.noFeedback}
      hitSlop={props.touchBounds ?? reachOf(props)}
      componentType={kind}
      uniqueId={uniqueId}
      generateAutomationId={generateAutomationId}
      testID={testID}
      accessibilityLabel={accessibilityLabel ?? (props.fontIcon ? glyphLabel(props.source) : undefined)}
    >
      {drawing}
    </Touchable>
  );
});

/** Small icons can also be pressed a little outside their edges. */
function reachOf({ size = 1, containerStyle, pictureStyles }: AppImageProps) {
  const box = StyleSheet.flatten(containerStyle) ?? {};
  const picture = StyleSheet.flatten(pictureStyles) ?? {};
  const length = (own: unknown, ofPicture: unknown) =>
    [own, ofPicture, size].find((value) => typeof value === 'number') as number;
  return hitSlopFor(length(box.width, picture.width), length(box.height, picture.height));
}

const ignore = () => {};

const styles = AppStyleSheet.create({
  spinner: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    right: 0,
    justifyContent: 'center',
    alignItems: 'center',
  },
  turned: { transform: [{ rotate: '180deg' }] },
});
