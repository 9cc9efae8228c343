import { type StyleProp, View, type ViewStyle } from 'react-native';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { ImageAssets } from '../core/theme/ImageAssets';
import { AppText, TextType } from './AppText';
import { ProgressCircle } from './ProgressCircle';
import { ProgressPie } from './ProgressPie';
import { AppImage, type AppImageProps } from './pictures/AppImage';

export const ProgressIndicatorType = { CIRCLE: 1, BAR: 2, PIE: 3 } as const;
export type ProgressIndicatorType = (typeof ProgressIndicatorType)[keyof typeof ProgressIndicatorType];

interface ProgressIndicatorProps {
  /** `BAR` draws nothing. */
  type?: ProgressIndicatorType;
  /** Per cent. */
  progress: number;
  size?: number;
  thickness?: number;
  filledColor?: string;
  unfilledColor?: string;
  showProgressValue?: boolean;
  /** False puts a view with `containerStyle` around it. */
  renderOnlyProgress?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  /** Shown in the middle at 100 per cent. */
  iconSource?: AppImageProps['source'];
  iconSize?: number;
  iconColor?: string;
  textSize?: TextType;
  textColor?: string;
}

/** How much is done, as a small ring with the percentage or a tick in it, or as a pie. */
export function ProgressIndicator({
  type = ProgressIndicatorType.CIRCLE,
  progress,
  size = 35,
  thickness = 3,
  filledColor = CurrentTheme.Theme.SUCCESS,
  unfilledColor = CurrentTheme.Theme.SILVER,
  showProgressValue = true,
  renderOnlyProgress = true,
  containerStyle,
  iconSource = ImageAssets.tickSVG2,
  iconSize = 22,
  iconColor = CurrentTheme.Theme.COMPLETED_TEXT,
  textSize = TextType.XXSBOLD,
  textColor = CurrentTheme.Theme.BLACK,
}: ProgressIndicatorProps) {
  const percentage = Math.round(progress);
  const isComplete = percentage === 100;

  const middle = () => {
    if (isComplete) {
      return <AppImage fontIcon renderOnlyIcon source={iconSource} size={iconSize} tintColor={iconColor} />;
    }
    return showProgressValue ? (
      <AppText type={textSize} allowFontScaling={false} style={{ color: textColor }}>
        {`${percentage}%`}
      </AppText>
    ) : null;
  };
  const drawing =
    type === ProgressIndicatorType.PIE ? (
      <ProgressPie
        size={size}
        progress={percentage / 100}
        color={filledColor}
        unfilledColor={unfilledColor}
      />
    ) : type === ProgressIndicatorType.CIRCLE ? (
      <ProgressCircle
        size={size}
        thickness={showProgressValue || isComplete ? thickness : thickness + 1}
        strokeCap="round"
        progress={percentage / 100}
        color={filledColor}
        unfilledColor={unfilledColor}
        showsText
        formatText={middle}
      />
    ) : null;
  return renderOnlyProgress ? drawing : <View style={containerStyle}>{drawing}</View>;
}
