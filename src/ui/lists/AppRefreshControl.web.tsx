import { type ComponentRef, type ReactNode, useEffect, useRef, useState } from 'react';
import { type RefreshControlProps, View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { Spinner } from '../Spinner';
import { useLatest } from '../useLatest';

const TRIGGER_DISTANCE = 70;
/** How far a pull has to go, in pixels. Anything shorter may still be a press. */
const START_DISTANCE = 8;
const REST = 16;

/** Whether neither the list nor anything between it and the pressed element is scrolled down. */
function isAtTop(target: Element | null, list: Element): boolean {
  for (let element = target; element && element !== list; element = element.parentElement) {
    if (element.scrollTop > 0) return false;
  }
  return list.scrollTop <= 0;
}

/** Whether a mouse pressed here begins to mark text. */
function isOnText(element: Element): boolean {
  if (element.matches('input, textarea')) return true;
  const hasText = [...element.childNodes].some(
    (node) => node.nodeType === Node.TEXT_NODE && node.nodeValue?.trim(),
  );
  return hasText && getComputedStyle(element).userSelect !== 'none';
}

type Point = Pick<MouseEvent, 'clientX' | 'clientY'>;

/** Follows a finger or the mouse that pulls the list down from its top. */
function watchPulls(
  list: HTMLElement,
  onPull: (distance: number) => void,
  onRelease: (distance: number) => void,
) {
  let start: { x: number; y: number } | null = null;
  let distance = 0;

  const begin = (event: Event, { clientX, clientY }: Point) => {
    start = isAtTop(event.target as Element, list) ? { x: clientX, y: clientY } : null;
    distance = 0;
  };
  const move = (event: Event, { clientX, clientY }: Point) => {
    if (start === null) return;
    const pulled = clientY - start.y;
    if (distance === 0) {
      // A sideways swipe through a row of cards may also go far down.
      const isSideways = Math.abs(clientX - start.x) > Math.max(pulled, START_DISTANCE);
      if (isSideways || pulled < 0) {
        start = null;
        return;
      }
      if (pulled < START_DISTANCE) return;
    }
    distance = Math.max(pulled, 1);
    if (event.cancelable) event.preventDefault();
    window.getSelection()?.removeAllRanges();
    onPull(distance);
  };
  const end = () => {
    if (start !== null && distance > 0) onRelease(distance);
    start = null;
    setTimeout(() => {
      distance = 0;
    });
  };
  const onTouchStart = (event: TouchEvent) => begin(event, event.touches[0]);
  const onTouchMove = (event: TouchEvent) => move(event, event.touches[0]);
  const onMouseDown = (event: MouseEvent) => {
    if (event.button !== 0) return;
    begin(event, event);
    if (isOnText(event.target as Element)) start = null;
  };
  const onMouseMove = (event: MouseEvent) => event.buttons === 1 && move(event, event);
  /** After a pull with the mouse, browsers also report a click on the row under it. */
  const onClick = (event: MouseEvent) => {
    if (distance > 0) event.stopPropagation();
  };

  const ended = new AbortController();
  const { signal } = ended;
  list.addEventListener('touchstart', onTouchStart, { passive: true, signal });
  list.addEventListener('touchmove', onTouchMove, { passive: false, signal });
  list.addEventListener('touchend', end, { signal });
  list.addEventListener('touchcancel', end, { signal });
  list.addEventListener('mousedown', onMouseDown, { signal });
  list.addEventListener('click', onClick, { capture: true, signal });
  window.addEventListener('mousemove', onMouseMove, { signal });
  window.addEventListener('mouseup', end, { signal });
  return () => ended.abort();
}

/**
 * Replaces `RefreshControl` in browsers, where react-native-web draws nothing for it. The scroll view comes
 * as its child.
 */
export function AppRefreshControl({
  refreshing,
  onRefresh,
  enabled = true,
  progressViewOffset = 0,
  children,
}: RefreshControlProps & { children?: ReactNode }) {
  const anchor = useRef<ComponentRef<typeof View>>(null);
  const [pull, setPull] = useState(0);
  const isOn = enabled && !refreshing;
  const latest = useLatest({ isOn, onRefresh });

  useEffect(() => {
    const list = (anchor.current as unknown as HTMLElement).nextElementSibling as HTMLElement;
    const release = (distance: number) => {
      setPull(0);
      if (distance >= TRIGGER_DISTANCE && latest.current.isOn) latest.current.onRefresh?.();
    };
    return watchPulls(list, (distance) => latest.current.isOn && setPull(distance), release);
  }, []);

  const top = refreshing ? REST : Math.min(pull, TRIGGER_DISTANCE * 1.5) / 2 - REST;
  return (
    <>
      <View ref={anchor} style={styles.anchor}>
        {(refreshing || pull > 0) && (
          <View
            role="status"
            testID="refresh-indicator"
            style={[
              styles.indicator,
              {
                top: top + progressViewOffset,
                opacity: refreshing ? 1 : Math.min(pull / TRIGGER_DISTANCE, 1),
              },
            ]}
          >
            <Spinner size="small" color={CurrentTheme.Theme.ACCENTCOLOR} />
          </View>
        )}
      </View>
      {children}
    </>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  anchor: { height: 0, width: '100%', alignItems: 'center', zIndex: 1 },
  indicator: {
    position: 'absolute',
    padding: 8,
    borderRadius: 20,
    backgroundColor: Theme.WHITE,
    shadowColor: Theme.SHADOW_COLOR,
    shadowOffset: { width: 0, height: 1 },
    shadowRadius: 4,
    shadowOpacity: 1,
    elevation: 4,
    pointerEvents: 'none',
  },
});
