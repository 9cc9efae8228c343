import { createContext, useContext } from 'react';
import { useScreenInFront } from '../ui/useScreenInFront';

/** Told by a pager to what its pages hold. */
export const PageInView = createContext(true);

/** False while another screen lies over this one, or the pager around it shows another page. */
export function useInView(): boolean {
  const isInFront = useScreenInFront();
  return useContext(PageInView) && isInFront;
}
