import { StyleSheet, View } from 'react-native';
import { LongList } from '../../ui/gallery/LongList';

const page = (count: number) => (
  <View style={styles.page}>
    <LongList count={count} />
  </View>
);

export const ShortListPage = () => page(50);

export const LongListPage = () => page(5000);

const styles = StyleSheet.create({ page: { flex: 1 } });
