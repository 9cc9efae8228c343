import { type ComponentRef, useRef, useState } from 'react';
import { Animated, type ScrollView, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { cardRow } from '../../ui/lists/cardRow';
import { rowOffset } from '../../ui/lists/rowOffset';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { textScale } from '../../ui/textScale';
import { usePageWidth } from '../../ui/usePageWidth';
import { MetricFigure } from './MetricFigure';
import { MetricName } from './MetricName';
import type { MetricValue, ReportWeek } from './metricHistory';

const COLUMN = 90 * Math.min(textScale(), 1.5);
const IN_VIEW = 3;
/** With the screen's margins. */
const NAMES_WIDTH = 200;
/** Scrolled this far, the hint at further weeks has faded out. */
const HINT_END = 40;

interface MetricsHistoricalTableProps {
  metrics: readonly MetricValue[];
  weeks: readonly ReportWeek[];
}

/** A table with a column for each week. The names of the KPIs stay in view while it scrolls. */
export function MetricsHistoricalTableView({ metrics, weeks }: MetricsHistoricalTableProps) {
  const columns = useRef<ComponentRef<typeof ScrollView>>(null);
  const columnsWidth = useRef(0);
  const [passed] = useState(() => new Animated.Value(0));
  const [isHintGone, setHintGone] = useState(false);
  const { kpi, totalScore, weekWithCount } = CurrentLanguage.Language.metrics;
  const follow = (inputRange: number[], outputRange: number[]) =>
    passed.interpolate({ inputRange, outputRange, extrapolate: 'clamp' });

  const wider = Math.min(textScale(), 1.4);
  const width = usePageWidth();
  return (
    <View style={styles.table}>
      <Animated.View style={{ width: follow([0, 100], [150 * wider, 120 * wider]) }}>
        <View style={[styles.head, styles.nameCell]}>
          <AppText type={TextType.SSEMIBOLD} uppercase>
            {kpi}
          </AppText>
        </View>
        {metrics.map((metric) => (
          <View key={metric.metricId} style={[styles.cell, styles.nameCell]}>
            <MetricName metric={metric} numberOfLines={3} style={styles.name} />
          </View>
        ))}
        <View style={[styles.cell, styles.total]}>
          <AppText type={TextType.BOLD}>{totalScore}</AppText>
        </View>
      </Animated.View>
      <Animated.ScrollView
        ref={columns}
        horizontal
        bounces={false}
        {...cardRow}
        scrollEventThrottle={16}
        onLayout={({ nativeEvent }) => {
          columnsWidth.current = nativeEvent.layout.width;
        }}
        onScroll={({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }) => {
          const offset = rowOffset(contentOffset.x, contentSize.width - layoutMeasurement.width);
          passed.setValue(offset);
          setHintGone(offset >= HINT_END);
        }}
      >
        {weeks.map(({ date, number, total, values }) => (
          <View key={date} style={styles.column}>
            <View style={styles.head}>
              <AppText type={TextType.SSEMIBOLD} numberOfLines={1} uppercase>
                {CurrentLanguage.stringTemplateParser(weekWithCount, { count: number })}
              </AppText>
            </View>
            {metrics.map(({ metricId, metricName }) => (
              <View key={metricId} style={styles.cell}>
                <MetricFigure value={values[metricName]} />
              </View>
            ))}
            <View style={[styles.cell, styles.total]}>
              <MetricFigure type={TextType.LBOLD} value={total ?? '-'} />
            </View>
          </View>
        ))}
      </Animated.ScrollView>
      {!isHintGone && weeks.length > Math.max(IN_VIEW, (width - NAMES_WIDTH) / COLUMN) && (
        <Animated.View
          style={[
            styles.more,
            { opacity: follow([0, HINT_END], [1, 0]), transform: [{ scale: follow([0, 70], [1, 0.7]) }] },
          ]}
        >
          <Touchable
            accessibilityLabel={CurrentLanguage.Language.common.next}
            onPress={() =>
              columns.current?.scrollTo({
                x: rowOffset(2 * COLUMN, weeks.length * COLUMN - columnsWidth.current),
              })
            }
            style={styles.moreButton}
          >
            <AppImage
              fontIcon
              renderOnlyIcon
              directionSense
              source={ImageAssets.rightArrowSVG}
              size={17.5}
              tintColor={Theme.GREY10}
            />
          </Touchable>
        </Animated.View>
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  table: { flexDirection: 'row', marginTop: 28 },
  nameCell: { borderEndWidth: 1, borderColor: Theme.GREY12, paddingEnd: 10 },
  name: { color: Theme.TEXTCOLOR },
  column: { width: COLUMN },
  head: { height: 45 * textScale(), justifyContent: 'center', paddingStart: 5 },
  cell: { height: 62 * textScale(), justifyContent: 'center', paddingStart: 5 },
  total: { borderTopWidth: 4, borderTopColor: Theme.ACCENTCOLOR },
  more: { position: 'absolute', end: 0, top: '50%', marginTop: -40 },
  moreButton: {
    width: 35,
    height: 35,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Theme.WHITE,
    boxShadow: '0 1px 4px rgba(0, 0, 0, 0.3)',
  },
});
