/** An interpolation needs two points at least. */
export const usableRange = (inputRange: number[]): number[] => (inputRange.length < 2 ? [0, 1] : inputRange);
