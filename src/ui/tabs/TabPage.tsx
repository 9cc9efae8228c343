import { useIsFocused } from '@react-navigation/native';
import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { outOfReach } from '../outOfReach';

function TabPage({ children }: { children: ReactElement }) {
  return (
    <View {...outOfReach(!useIsFocused())} style={styles.page}>
      {children}
    </View>
  );
}

/** The `screenLayout` of every tab navigator: only the tab in front can be reached. */
export const tabPage = ({ children }: { children: ReactElement }) => <TabPage>{children}</TabPage>;

const styles = StyleSheet.create({ page: { flex: 1 } });
