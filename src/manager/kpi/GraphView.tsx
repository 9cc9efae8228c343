import { type ComponentRef, Fragment, type Ref, useId } from 'react';
import { Animated, type ScrollView, View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { LeftToRightRow } from '../../ui/LeftToRightRow';
import { cardRow } from '../../ui/lists/cardRow';
import { Circle, Defs, Line, LinearGradient, Path, Stop, Svg } from '../../ui/svg';
import { Touchable } from '../../ui/Touchable';
import { textScale } from '../../ui/textScale';
import { ticksOf } from './metricHistory';

const WIDTH = 500;
const HEIGHT = 200;
const INSET = { top: 10, bottom: 10, left: 15, right: 20 };
const TOUCH_SIZE = 40;
/** The height of a number beside the graph. */
const TICK = 16 * textScale();

const spanOf = (values: number[]) => [Math.min(...values), Math.max(...values)];

interface GraphViewProps {
  /** Null for weeks without a value. */
  data: (number | null)[];
  getLabel: (index: number) => string;
  /** Describes a point for screen readers. */
  describePoint: (value: number, index: number) => string;
  onPressPoint: (value: number, index: number) => void;
  scrollViewRef: Ref<ComponentRef<typeof ScrollView>>;
  onScroll: (event: any) => void;
}

/** A line graph over the weeks. It scrolls sideways, while the value axis stays in place. */
export function GraphView(props: GraphViewProps) {
  const { data, getLabel, describePoint, onPressPoint, scrollViewRef, onScroll } = props;
  const fill = `fill${useId().replaceAll(/\W/g, '')}`;
  const { GRAPH_LINE, GREY12 } = CurrentTheme.Theme;
  const known = data.filter((value) => value !== null);
  const roundNumbers = ticksOf(known.length > 0 ? known : [0]);
  // The line takes the whole height. If all its values are the same, it runs between two round numbers.
  const [least, most] = spanOf(new Set(known).size > 1 ? known : roundNumbers);
  const ticks = roundNumbers.filter((tick) => tick >= least && tick <= most);
  const yOf = (value: number) =>
    HEIGHT - INSET.bottom - ((value - least) / (most - least)) * (HEIGHT - INSET.top - INSET.bottom);
  const [lowest, highest] = spanOf(ticks).map(yOf);
  const pace = (WIDTH - INSET.left - INSET.right) / Math.max(data.length - 1, 1);
  const points = data.flatMap((value, index) =>
    value === null ? [] : [{ value, index, x: INSET.left + index * pace, y: yOf(value) }],
  );
  const marked = points.filter(({ value }) => value !== 0);
  const line = points.map(({ x, y }, index) => `${index === 0 ? 'M' : 'L'}${x} ${y}`).join(' ');

  return (
    <LeftToRightRow style={styles.graph}>
      <View style={[styles.axis, { marginTop: highest - TICK / 2, height: lowest - highest + TICK }]}>
        {ticks.map((tick) => (
          <AppText key={tick} type={TextType.XSNORMAL} numberOfLines={1} style={styles.tick}>
            {tick}
          </AppText>
        ))}
      </View>
      <Animated.ScrollView
        ref={scrollViewRef}
        horizontal
        bounces={false}
        {...cardRow}
        onScroll={onScroll}
        scrollEventThrottle={16}
        style={styles.scroll}
      >
        <View style={styles.content}>
          <Svg width={WIDTH} height={HEIGHT}>
            <Defs>
              <LinearGradient id={fill} x1="0" y1="0" x2="0" y2="1">
                <Stop offset="0" stopColor={GRAPH_LINE} stopOpacity={0.3} />
                <Stop offset="0.9" stopColor={GRAPH_LINE} stopOpacity={0} />
              </LinearGradient>
            </Defs>
            {ticks.map((tick) => (
              <Line
                key={tick}
                x1={0}
                x2={WIDTH}
                y1={yOf(tick)}
                y2={yOf(tick)}
                stroke={GREY12}
                strokeWidth={0.5}
              />
            ))}
            {/* Without any points, the path would only be a "Z", which crashes the app on Android. */}
            {/* Seen with react-native-svg 15.16. */}
            {points.length > 0 && <Path d={`${line} Z`} fillRule="evenodd" fill={`url(#${fill})`} />}
            <Path d={line} stroke={GRAPH_LINE} strokeWidth={2} fill="none" />
            {marked.map(({ index, x, y }) => (
              <Fragment key={index}>
                <Circle cx={x} cy={y} r={6} fill="none" stroke={GRAPH_LINE} strokeWidth={3} opacity={0.5} />
                <Circle cx={x} cy={y} r={4} fill={GRAPH_LINE} />
              </Fragment>
            ))}
          </Svg>
          {marked.map(({ value, index, x, y }) => (
            <Touchable
              key={index}
              accessibilityLabel={describePoint(value, index)}
              onPress={() => onPressPoint(value, index)}
              style={[styles.point, { left: x - TOUCH_SIZE / 2, top: y - TOUCH_SIZE / 2 }]}
            />
          ))}
          {data.map((_, index) => (
            <AppText
              key={index}
              type={TextType.XSNORMAL}
              numberOfLines={1}
              // Keeps the edge from cutting off the first label.
              style={[styles.week, { left: Math.max(INSET.left + index * pace - 25, -5) }]}
            >
              {getLabel(index)}
            </AppText>
          ))}
        </View>
      </Animated.ScrollView>
    </LeftToRightRow>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  graph: { marginTop: 20 },
  // As wide as its longest number.
  axis: {
    flexDirection: 'column-reverse',
    justifyContent: 'space-between',
    alignItems: 'flex-end',
    minWidth: 34,
    marginRight: 10,
  },
  tick: { color: Theme.WISTERIA },
  scroll: { flex: 1 },
  content: { width: WIDTH, height: HEIGHT + 30 },
  point: { position: 'absolute', width: TOUCH_SIZE, height: TOUCH_SIZE },
  week: {
    position: 'absolute',
    top: HEIGHT + 10,
    width: 50,
    textAlign: 'center',
    color: Theme.WISTERIA,
  },
});
