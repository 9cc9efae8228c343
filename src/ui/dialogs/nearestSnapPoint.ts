const FLING = 0.5;

/**
 * Where a sheet comes to rest that was let go at `height`: the index of one of its heights, which ascend, or -1 when
 * it was pulled down to its end. A quick drag (pixels a millisecond, down is positive) goes one further its way.
 */
export function nearestSnapPoint(heights: readonly number[], height: number, speed: number): number {
  if (speed > FLING) return heights.findLastIndex((one) => one < height);
  if (speed < -FLING) {
    const above = heights.findIndex((one) => one > height);
    return above < 0 ? heights.length - 1 : above;
  }
  if (height < heights[0] / 2) return -1;
  const distances = heights.map((one) => Math.abs(one - height));
  return distances.indexOf(Math.min(...distances));
}
