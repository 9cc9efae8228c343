import { useEffect, useRef, useState } from 'react';
import type { PageScroll } from '../../ui/pageScroll';
import { ActivityPlayerHelpers } from '../ActivityPlayerHelpers';
import { SCROLL_DIRECTION } from '../activityLayout';

/** How close to its end a page counts as read. */
const ALLOWANCE = 51;
const SILENCE = 1000;

/**
 * Which bars show over an embedded page: the header but on the way down, the footer at the end. `margins` is what the
 * app has added to the page's height.
 */
export function usePageScroll(margins: number) {
  const [canShowHeader, setCanShowHeader] = useState(true);
  const [canShowFooter, setCanShowFooter] = useState(false);
  const turn = useRef(0);
  const hasSpoken = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const onScroll = ({ offset, height, contentHeight }: PageScroll) => {
    hasSpoken.current = true;
    const direction = ActivityPlayerHelpers.findDirectionOfSwipe(offset, turn.current);
    if (direction !== SCROLL_DIRECTION.UN_DETERMINED) {
      setCanShowHeader(direction === SCROLL_DIRECTION.UP);
      turn.current = offset;
    }
    const isAtEnd = offset + height + ALLOWANCE >= contentHeight;
    setCanShowFooter(isAtEnd || height + margins >= contentHeight);
  };
  /** Browsers let only some pages tell how far they are scrolled: the others can be left at any time. */
  const onLoadEnd = () => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => hasSpoken.current || setCanShowFooter(true), SILENCE);
  };
  return { canShowHeader, canShowFooter, onScroll, onLoadEnd };
}
