const FLING = 0.5;

/**
 * Where a sheet that was released at `height` comes to rest: an index in `heights`, which ascend, or -1 when
 * it was dragged down far enough to close. A quick drag (`speed` in pixels per millisecond, positive is down)
 * takes it to the next height in that direction.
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
