import { useRef, useState } from 'react';
import type { PageScroll } from '../../ui/pageScroll';
import { useLater } from '../../ui/useLater';
import { ActivityPlayerHelpers } from '../ActivityPlayerHelpers';
import { SCROLL_DIRECTION } from '../activityLayout';

/** A page counts as read when it is scrolled this close to its end, in pixels. */
const ALLOWANCE = 51;
const REPORT_TIMEOUT = 1000;

/**
 * When to show the activity's bars over an embedded page: the header hides while the learner scrolls down,
 * the footer shows at the end. `margins` is the height that the app has added to the page.
 */
export function usePageScroll(margins: number) {
  const [canShowHeader, setCanShowHeader] = useState(true);
  const [canShowFooter, setCanShowFooter] = useState(false);
  const turn = useRef(0);
  const hasReported = useRef(false);
  const later = useLater();

  const onScroll = ({ offset, height, contentHeight }: PageScroll) => {
    hasReported.current = true;
    const direction = ActivityPlayerHelpers.findDirectionOfSwipe(offset, turn.current);
    if (direction !== SCROLL_DIRECTION.UN_DETERMINED) {
      setCanShowHeader(direction === SCROLL_DIRECTION.UP);
      turn.current = offset;
    }
    const isAtEnd = offset + height + ALLOWANCE >= contentHeight;
    setCanShowFooter(isAtEnd || height + margins >= contentHeight);
  };
  /**
   * In browsers, only some pages report how far they are scrolled. For all others, show the footer, so that
   * the learner can go on.
   */
  const onLoadEnd = () => {
    later(() => hasReported.current || setCanShowFooter(true), REPORT_TIMEOUT);
  };
  // A page that couldn't be loaded can't be scrolled up either, and the way back is in the header.
  const onError = () => setCanShowHeader(true);
  return { canShowHeader, canShowFooter, onScroll, onLoadEnd, onError };
}
