import { LinearGradient } from 'expo-linear-gradient';
import { type ComponentRef, useRef, useState } from 'react';
import { Animated, type ScrollView, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppDropdown } from '../../ui/AppDropdown';
import { AppDropdownButton } from '../../ui/AppDropdownButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { textScale } from '../../ui/textScale';
import { GraphView } from './GraphView';
import { type MetricValue, type ReportWeek, seriesOf, TOTAL } from './metricHistory';

interface MetricsHistoricalGraphProps {
  metrics: readonly MetricValue[];
  weeks: readonly ReportWeek[];
}

/** One series over the weeks of the table: the total or a single KPI. */
export function MetricsHistoricalGraphView({ metrics, weeks }: MetricsHistoricalGraphProps) {
  const choices = useRef<ModalBoxHandle>(null);
  const chart = useRef<ComponentRef<typeof ScrollView>>(null);
  const [offset] = useState(() => new Animated.Value(0));
  const [metricId, setMetricId] = useState(TOTAL);
  const { totalScore, totalScoreAcrossMonths } = CurrentLanguage.Language.metrics;
  if (weeks.length === 0) return null;

  const series = [
    { id: TOTAL, display: totalScore },
    ...metrics.map((metric) => ({ id: metric.metricId, display: metric.metricName })),
  ];
  // The chosen KPI may be missing in another period: then the total is shown.
  const { id, display } = series.find((one) => one.id === metricId) ?? series[0];
  const labelOf = (index: number) => `Wk ${weeks[index].number}`;
  const describePoint = (value: number, index: number) => `The ${display} on ${labelOf(index)} is ${value}`;

  return (
    <View>
      <AppText type={TextType.LBOLD} accessibilityRole="header" style={styles.title}>
        {totalScoreAcrossMonths}
      </AppText>
      <AppDropdownButton
        text={display}
        onPress={() => choices.current?.open()}
        containerStyle={styles.choice}
      />
      <View>
        <GraphView
          data={seriesOf(weeks, id === TOTAL ? undefined : display)}
          getLabel={labelOf}
          describePoint={describePoint}
          onPressPoint={(value, index) => AppAlert.show({ title: describePoint(value, index) })}
          scrollViewRef={chart}
          onScroll={Animated.event([{ nativeEvent: { contentOffset: { x: offset } } }], {
            useNativeDriver: true,
          })}
        />
        <Animated.View
          pointerEvents="none"
          style={[
            styles.fade,
            {
              opacity: offset.interpolate({ inputRange: [0, 50], outputRange: [1, 0], extrapolate: 'clamp' }),
            },
          ]}
        >
          <LinearGradient
            colors={[`${Theme.WHITE}00`, Theme.WHITE]}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 0 }}
            style={styles.gradient}
          />
        </Animated.View>
      </View>
      <AppDropdown
        modalRef={choices}
        data={series}
        displayValueKey="display"
        idValueKey="id"
        activeId={id}
        onItemSelect={(chosen) => {
          chart.current?.scrollTo({ x: 0 });
          choices.current?.close();
          setMetricId(chosen.id);
        }}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  title: { marginTop: 10, color: Theme.BLACK },
  choice: { width: 150 * Math.min(textScale(), 1.5), marginTop: 10 },
  fade: { position: 'absolute', top: 0, bottom: 0, right: 0, width: 60 },
  gradient: { flex: 1 },
});
