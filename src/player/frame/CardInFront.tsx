import { type ComponentRef, type ReactNode, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { deviceInfo } from '../../platform/device';
import { takeLostFocus } from '../../ui/dialogs/returnFocus';
import { setInert } from '../../ui/setInert';

interface CardInFrontProps {
  isCurrent: boolean;
  children: ReactNode;
}

/**
 * A card that keyboards and screen readers reach only while it is on show. Otherwise learners could answer
 * questions that are not open yet. When the card appears, it takes over the keyboard's focus.
 */
export function CardInFront({ isCurrent, children }: CardInFrontProps) {
  const place = useRef<ComponentRef<typeof View>>(null);
  const wasCurrent = useRef(isCurrent);
  useEffect(() => {
    setInert(place.current, !isCurrent);
    const isTurnedTo = isCurrent && !wasCurrent.current;
    wasCurrent.current = isCurrent;
    if (!isTurnedTo || !deviceInfo.isBrowser) return;
    // Wait until the previous card has lost the focus.
    const timer = setTimeout(() => takeLostFocus(place.current));
    return () => clearTimeout(timer);
  }, [isCurrent]);
  return (
    <View
      ref={place}
      tabIndex={-1}
      accessibilityElementsHidden={!isCurrent}
      importantForAccessibility={isCurrent ? 'auto' : 'no-hide-descendants'}
      style={styles.card}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ card: { flex: 1, outlineStyle: 'solid', outlineWidth: 0 } });
