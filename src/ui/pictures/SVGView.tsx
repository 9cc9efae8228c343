import { type ComponentProps, memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { SvgAsset } from '../../core/theme/SvgAssets';
import { drawnIcons } from '../icons/drawnIcons';
import { pictureLabel } from '../icons/pictureLabel';
import { Illustration } from '../illustrations/Illustration';
import type { SvgProps } from '../svg';
import { Touchable } from '../Touchable';

export interface SVGViewProps
  extends Omit<SvgProps, 'fill' | 'stroke' | 'width' | 'height' | 'style' | 'onPress'> {
  /** A value of `SvgAssets`; without one nothing is drawn. */
  source: SvgAsset | null | undefined;
  /** 0 keeps the picture's own size in that direction. */
  width?: number | string;
  height?: number | string;
  fill?: string;
  stroke?: string;
  style?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  onPress?: ComponentProps<typeof Touchable>['onPress'];
  disabled?: boolean;
}

/** Draws any vector picture of the app. Screen readers pass over it unless it has a label. */
export const SVGView = memo(function SVGView(props: SVGViewProps) {
  const {
    source,
    width,
    height,
    fill,
    stroke,
    style,
    containerStyle,
    testID,
    onPress,
    disabled,
    accessibilityLabel,
    ...rest
  } = props;
  if (!source) return null;
  const Icon = drawnIcons[source];
  const drawing = {
    ...rest,
    style: StyleSheet.flatten(style),
    width: width || undefined,
    height: height || undefined,
  };
  const picture = Icon ? (
    <Icon {...drawing} fill={fill ?? CurrentTheme.Theme.TEXTCOLORFIVE} />
  ) : (
    <Illustration name={source} {...drawing} fill={fill} stroke={stroke} />
  );
  if (onPress) {
    return (
      <Touchable
        noFeedback
        onPress={onPress}
        disabled={disabled}
        style={containerStyle}
        testID={testID}
        accessibilityLabel={accessibilityLabel}
      >
        {picture}
      </Touchable>
    );
  }
  return (
    <View style={containerStyle} testID={testID} {...pictureLabel(accessibilityLabel)}>
      {picture}
    </View>
  );
});
