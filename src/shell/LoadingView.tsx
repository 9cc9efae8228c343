import { StyleSheet, View } from 'react-native';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { Spinner } from '../ui/Spinner';

export function LoadingView() {
  return (
    <View style={styles.centered}>
      <Spinner color={CurrentTheme.Theme.PRIMARYCOLOR} size="large" />
    </View>
  );
}

const styles = StyleSheet.create({ centered: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
