import { useDrawerStatus } from '@react-navigation/drawer';
import { type ReactElement, type ReactNode, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { DoubleTapShield, SHORT_SHIELD_TIME } from '../../ui/dialogs/DoubleTapShield';
import { useTakenFocus } from '../../ui/dialogs/returnFocus';
import { inertWhen } from '../../ui/inertWhen';

/** The menu is always mounted, but neither focus nor screen readers can reach it while it is closed. */
export function MenuPlace({ children }: { children: ReactNode }) {
  const isOpen = useDrawerStatus() === 'open';
  const menu = useRef<unknown>(null);
  useTakenFocus(isOpen, menu);
  return (
    <View {...inertWhen(!isOpen)} style={styles.place}>
      <View
        ref={(element) => {
          menu.current = element;
        }}
        tabIndex={-1}
        role="navigation"
        aria-label={CurrentLanguage.Language.header.menu}
        style={styles.place}
      >
        {children}
      </View>
      {isOpen && <DoubleTapShield time={SHORT_SHIELD_TIME} />}
    </View>
  );
}

function BesideMenu({ children }: { children: ReactNode }) {
  return (
    <View {...inertWhen(useDrawerStatus() === 'open')} style={styles.place}>
      {children}
    </View>
  );
}

/** The drawer's `screenLayout`: while the menu is open, the screen below it cannot be reached. */
export const besideMenu = ({ children }: { children: ReactElement }) => <BesideMenu>{children}</BesideMenu>;

// No focus ring: around the whole menu, it would be of no help.
const styles = StyleSheet.create({ place: { flex: 1, outlineStyle: 'solid', outlineWidth: 0 } });
