import { createContext, useContext } from 'react';
import { useScreenInFront } from './useScreenInFront';

/** Set by a pager for each of its pages: whether this page is the current one. */
export const PageInView = createContext(true);

/** False while another screen covers this one, or while the pager around it shows another page. */
export function useInView(): boolean {
  const isInFront = useScreenInFront();
  return useContext(PageInView) && isInFront;
}
