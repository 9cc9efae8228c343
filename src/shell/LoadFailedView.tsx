import { StyleSheet, View } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { session } from '../core/session/session';
import { AppButton } from '../ui/AppButton';
import { AppText, TextType } from '../ui/AppText';

export function LoadFailedView({ onRetry }: { onRetry: () => void }) {
  const { common } = CurrentLanguage.Language;
  return (
    <View style={styles.centered}>
      <AppText type={TextType.NORMAL} style={styles.text}>
        {session.getOnlineStatus() ? common.emptyView.somethingIsBroken : common.alert.offlineAlert}
      </AppText>
      <AppButton title={common.retryText} onPress={onRetry} />
    </View>
  );
}

const styles = StyleSheet.create({
  centered: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
  text: { textAlign: 'center' },
});
