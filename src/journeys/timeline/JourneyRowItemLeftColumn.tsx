import { memo } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppImage } from '../../ui/pictures/AppImage';
import { Line, Svg } from '../../ui/svg';
import { JourneyTimelineConstants as Sizes } from './JourneyTimelineConstants';

const TICK = 18;
const DOT = 8;

interface JourneyRowItemLeftColumnProps {
  isCompleted?: boolean;
  isInProgress?: boolean;
  /** How far the progress mark is below the row's top; without a number, there is no mark. */
  markerAt?: number;
  /** Only for a line that ends before the row does. */
  lineHeight?: number;
}

function Marker({ isCompleted, isInProgress, markerAt = 0 }: JourneyRowItemLeftColumnProps) {
  const { GREY, SUCCESS, WARNING, WHITE } = CurrentTheme.Theme;
  if (isCompleted) {
    return (
      <View style={[styles.tick, { top: markerAt - TICK / 2, backgroundColor: WHITE }]}>
        <AppImage fontIcon renderOnlyIcon source={ImageAssets.correctSVG} size={TICK} tintColor={SUCCESS} />
      </View>
    );
  }
  const backgroundColor = isInProgress ? WARNING : GREY;
  return <View style={[styles.dot, { top: markerAt - DOT / 2, backgroundColor }]} />;
}

/** The timeline's line beside one row, as long as the row is high, with the mark of how far the learner is. */
export const JourneyRowItemLeftColumn = memo(function JourneyRowItemLeftColumn(
  props: JourneyRowItemLeftColumnProps,
) {
  const { isCompleted = false, markerAt, lineHeight } = props;
  const { GREY, SUCCESS } = CurrentTheme.Theme;
  return (
    <View style={styles.column} aria-hidden importantForAccessibility="no-hide-descendants">
      <View style={[styles.line, lineHeight === undefined ? styles.whole : { height: lineHeight }]}>
        <Svg width={Sizes.LEFT_LINE_WIDTH} height="100%">
          <Line
            x1={1}
            x2={1}
            y1={0}
            y2="100%"
            stroke={isCompleted ? SUCCESS : GREY}
            strokeWidth={Sizes.LEFT_LINE_WIDTH}
            strokeDasharray={isCompleted ? undefined : '3 3'}
          />
        </Svg>
      </View>
      {markerAt !== undefined && <Marker {...props} />}
    </View>
  );
});

const middle = Sizes.LEFT_LINE_WIDTH / 2;

const styles = AppStyleSheet.create({
  column: { width: Sizes.LEFT_LINE_WIDTH, marginEnd: Sizes.LEFT_LINE_MARGIN_END },
  line: { position: 'absolute', top: 0, start: 0, width: Sizes.LEFT_LINE_WIDTH },
  whole: { bottom: 0 },
  tick: { position: 'absolute', start: middle - TICK / 2, width: TICK, height: TICK },
  dot: { position: 'absolute', start: middle - DOT / 2, width: DOT, height: DOT, borderRadius: DOT / 2 },
});
