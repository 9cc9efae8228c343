import { type ComponentRef, type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { isSeen } from '../../ui/isSeen';

const CONTROLS = 'a[href], button, input, textarea, select, [tabindex="0"]';
/** Matches loading indicators, but no progress bars that show a value. */
const BUSY = '[role=progressbar]:not([aria-valuenow])';
/**
 * How long a row has to stay unchanged before it counts as loaded, in milliseconds: widgets render in several
 * steps.
 */
const STEP = 100;

const isBefore = (one: Node, other: Node) =>
  (one.compareDocumentPosition(other) & Node.DOCUMENT_POSITION_FOLLOWING) !== 0;

const findControls = (place: ParentNode) =>
  [...place.querySelectorAll<HTMLElement>(CONTROLS)].filter(
    (control) => !control.closest('[inert]') && isSeen(control),
  );

/**
 * Moves the focus from `stop` to the row's first control (the last one on the way back), or past the row if
 * it is empty. False if the row has only text.
 */
function passFocusOn(stop: HTMLElement, row: HTMLElement, isWayBack: boolean): boolean {
  const isEmpty = row.offsetHeight === 0;
  const controls = findControls(isEmpty ? document : row).filter(
    (control) => control !== stop && (!isEmpty || isBefore(stop, control) !== isWayBack),
  );
  controls.at(isWayBack ? -1 : 0)?.focus();
  return controls.length > 0;
}

interface LoadingStopProps {
  row: RefObject<ComponentRef<typeof View> | null>;
  name: string;
  onFocus: () => void;
}

/**
 * Takes the keyboard's focus while a row is loading: without controls, a browser would skip the row. Once it
 * has loaded, the focus moves on to its controls.
 */
export function LoadingStop({ row, name, onFocus }: LoadingStopProps) {
  const [isOver, setOver] = useState(false);
  const stop = useRef<ComponentRef<typeof View>>(null);
  const report = useEffectEvent(onFocus);

  useEffect(() => {
    if (isOver) return;
    const place = row.current as unknown as HTMLElement;
    const own = stop.current as unknown as HTMLElement;
    let isWayBack = false;
    const take = ({ relatedTarget }: FocusEvent) => {
      isWayBack = relatedTarget !== null && isBefore(own, relatedTarget as Node);
      report();
    };
    const follow = () => {
      if (place.querySelector(BUSY)) return;
      const hasFocus = document.activeElement === own;
      if (!hasFocus || passFocusOn(own, place, isWayBack)) setOver(true);
    };
    let timer = setTimeout(follow, STEP);
    const followSoon = () => {
      clearTimeout(timer);
      timer = setTimeout(follow, STEP);
    };
    const observer = new MutationObserver(followSoon);
    observer.observe(place, { subtree: true, childList: true, attributeFilter: ['class'] });
    own.addEventListener('focus', take);
    own.addEventListener('blur', followSoon);
    return () => {
      clearTimeout(timer);
      observer.disconnect();
      own.removeEventListener('focus', take);
      own.removeEventListener('blur', followSoon);
    };
  }, [isOver, row]);

  if (isOver) return null;
  return <View ref={stop} tabIndex={0} role="group" aria-label={name} aria-busy style={styles.stop} />;
}

const styles = StyleSheet.create({ stop: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } });
