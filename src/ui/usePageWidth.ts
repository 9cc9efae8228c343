import { createContext, useContext } from 'react';
import { useWindowDimensions } from 'react-native';
import { READING_WIDTH } from './columns';

const InColumnContext = createContext(false);

/** Wraps content that stands in a column on wide windows. */
export const ColumnProvider = InColumnContext.Provider;

/** The width that a page has: the window's, or its column's. */
export function usePageWidth(): number {
  const { width } = useWindowDimensions();
  return useContext(InColumnContext) ? Math.min(width, READING_WIDTH) : width;
}
