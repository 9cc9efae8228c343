import { StyleSheet, View } from 'react-native';
import { Bar, RoundBar } from './Bar';
import { placeholderStyles } from './placeholderStyles';

/** In a grid on a phone, two cards share less than their usual width. A strip continues beyond the edge. */
export const TeamViewPlaceholder = ({ horizontal = false }: { horizontal?: boolean }) => (
  <View
    style={[placeholderStyles.card, placeholderStyles.centered, styles.team, !horizontal && styles.inGrid]}
  >
    <RoundBar size={80} />
    <Bar width={130} height={20} />
    <Bar width={80} height={15} />
  </View>
);

const styles = StyleSheet.create({ team: { width: 200, height: 249 }, inGrid: { flexShrink: 1 } });
