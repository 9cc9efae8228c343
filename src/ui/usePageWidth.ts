import { createContext, useContext } from 'react';
import { useWindowDimensions } from 'react-native';
import { READING_WIDTH } from './columns';
import { useInsets } from './useInsets';

const InColumnContext = createContext(false);

/** Wraps content that is in a column on wide windows. */
export const ColumnProvider = InColumnContext.Provider;

/** The width that a page has: the window's, or its column's, which keeps clear of cameras and bars at the sides. */
export function usePageWidth(): number {
  const { width } = useWindowDimensions();
  const { left, right } = useInsets();
  return useContext(InColumnContext) ? Math.min(width - left - right, READING_WIDTH) : width;
}
