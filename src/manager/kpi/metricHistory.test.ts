import { expect, it } from 'vitest';
import { metricHistory, seriesOf, ticksOf } from './metricHistory';

const value = (metricId: number, metricDate: string, metricValue: number | string | null) => ({
  metricId,
  metricName: `Metric ${metricId}`,
  metricDate,
  metricValue,
});

it('matches values and totals to their weeks, the newest first', () => {
  const { metrics, weeks } = metricHistory(
    [
      value(1, '2024-02-25T00:00:00', 4),
      value(1, '2024-03-03T00:00:00', '6'),
      value(1, '2024-03-10T00:00:00', 8),
      value(2, '2024-02-25T00:00:00', 0),
      value(2, '2024-03-10T00:00:00', 5),
    ],
    [{ metricDate: '2024-03-10T00:00:00', metricScore: 72 }],
  );
  expect(metrics.map(({ metricId }) => metricId)).toEqual([1, 2]);
  expect(weeks.map(({ date }) => date.slice(0, 10))).toEqual(['2024-03-10', '2024-03-03', '2024-02-25']);
  expect(seriesOf(weeks)).toEqual([72, null, null]);
  expect(seriesOf(weeks, 'Metric 1')).toEqual([8, 6, 4]);
  // The missing value belongs to the second week, not to the last one.
  expect(seriesOf(weeks, 'Metric 2')).toEqual([5, null, 0]);
});

it('leaves out a value without a date', () => {
  const { metrics, weeks } = metricHistory(
    [value(1, null as any, 4), value(2, '2024-03-10T00:00:00', 5)],
    [],
  );
  expect(metrics.map(({ metricId }) => metricId)).toEqual([2]);
  expect(weeks).toHaveLength(1);
});

it.each([
  [
    [2.3, 7.9],
    [2, 4, 6, 8],
  ],
  [[5], [4, 6]],
  [[0], [0, 0.25]],
  [
    [61, 95],
    [60, 70, 80, 90, 100],
  ],
])('labels the axis with round numbers for %j', (values, ticks) => expect(ticksOf(values)).toEqual(ticks));
