import { useDrawerStatus } from '@react-navigation/drawer';
import { type ReactElement, type ReactNode, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { useTakenFocus } from '../../ui/dialogs/returnFocus';
import { SecondTapShield } from '../../ui/dialogs/SecondTapShield';
import { outOfReach } from '../../ui/outOfReach';

/** The menu is always there beside the screen; it can be reached only while it is open. */
export function MenuPlace({ children }: { children: ReactNode }) {
  const isOpen = useDrawerStatus() === 'open';
  const menu = useRef<unknown>(null);
  useTakenFocus(isOpen, menu);
  return (
    <View {...outOfReach(!isOpen)} style={styles.place}>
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
      {isOpen && <SecondTapShield />}
    </View>
  );
}

function BesideMenu({ children }: { children: ReactNode }) {
  return (
    <View {...outOfReach(useDrawerStatus() === 'open')} style={styles.place}>
      {children}
    </View>
  );
}

/** The drawer's `screenLayout`: what the open menu covers cannot be reached. */
export const besideMenu = ({ children }: { children: ReactElement }) => <BesideMenu>{children}</BesideMenu>;

// A browser's ring round the whole menu would say nothing.
const styles = StyleSheet.create({ place: { flex: 1, outlineStyle: 'solid', outlineWidth: 0 } });
