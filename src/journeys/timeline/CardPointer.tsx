import type { StyleProp, ViewStyle } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { SVGView } from '../../ui/pictures/SVGView';
import { JourneyTimelineConstants as Sizes } from './JourneyTimelineConstants';

interface CardPointerProps {
  color: string;
  style?: StyleProp<ViewStyle>;
}

/** The small arrow before a card that points to the timeline. Its card leaves it `RIGHT_ARROW_WIDTH` of room. */
export const CardPointer = ({ color, style }: CardPointerProps) => (
  <SVGView
    source={SvgAssets.rightArrowView}
    width={Sizes.RIGHT_ARROW_WIDTH}
    fill={color}
    containerStyle={[styles.pointer, style]}
  />
);

const styles = AppStyleSheet.create({
  pointer: {
    position: 'absolute',
    top: 0,
    start: -Sizes.RIGHT_ARROW_WIDTH,
    height: '100%',
    justifyContent: 'center',
  },
});
