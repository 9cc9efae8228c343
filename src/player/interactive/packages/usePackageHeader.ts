import { useRef, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { monotonicTime } from '../../../core/dates/measuredTime';
import type { PageScroll } from '../../../ui/pageScroll';
import { ActivityPlayerHelpers } from '../../ActivityPlayerHelpers';
import { ANIMATION_DURATION, SCROLL_DIRECTION } from '../../activityLayout';

/** In heights of the visible part: the header hides only on pages longer than `LONG`, and below `START`. */
const LONG = 1.5;
const START = 0.25;

/**
 * Whether to show the header above packaged content. On upright screens it hides while the learner scrolls
 * down, and the page takes its room.
 */
export function usePackageHeader() {
  const { width, height: windowHeight } = useWindowDimensions();
  const [isShown, setShown] = useState(true);
  const turn = useRef(0);
  const changedAt = useRef(Number.NEGATIVE_INFINITY);
  const show = (next: boolean) => {
    if (next !== isShown) changedAt.current = monotonicTime();
    setShown(next);
  };

  const onScroll = ({ offset, height, contentHeight }: PageScroll) => {
    const { DOWN, UP, UN_DETERMINED } = SCROLL_DIRECTION;
    const direction = ActivityPlayerHelpers.findDirectionOfSwipe(offset, turn.current);
    // Showing or hiding the header resizes the page, which may then scroll a little, even against the finger.
    const isMoved = monotonicTime() - changedAt.current < ANIMATION_DURATION;
    if (isMoved || direction !== UN_DETERMINED) turn.current = offset;
    if (offset <= 0) show(true);
    else if (isMoved) return;
    else if (direction === UP) show(true);
    else if (direction === DOWN && offset > START * height && contentHeight > LONG * height) show(false);
  };
  return {
    isShown: isShown || width > windowHeight,
    onScroll,
    /** Shows the header again when there is no page to scroll up. */
    bringBack: () => show(true),
  };
}
