import { StyleSheet, View } from 'react-native';
import { keepsHints, passingHints } from './passingHints';
import { mountedStack, useTopmost } from './useTopmost';

const hintHosts = mountedStack();

/** Draws the hints that appeared by themselves, above the screen. */
export function HintHost() {
  const isTopmost = useTopmost(hintHosts);
  const hints = passingHints.use();
  if (!isTopmost) return null;
  return hints.map(({ id, bubble }) => (
    <View key={id} {...keepsHints} style={styles.screen}>
      {bubble}
    </View>
  ));
}

const styles = StyleSheet.create({
  screen: { position: 'absolute', top: 0, bottom: 0, left: 0, right: 0, pointerEvents: 'box-none' },
});
