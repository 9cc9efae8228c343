import { StyleSheet, View } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { AppButton } from '../ui/AppButton';
import { AppText, TextType } from '../ui/AppText';
import { useRetryOnReturn } from '../ui/lists/useRetryOnReturn';
import { LoadingView } from './LoadingView';
import { useCodeRetry } from './useCodeRetry';

interface LoadFailedViewProps {
  /** The second try to load the code has failed, too. */
  hasRetried: boolean;
  onRetry: () => void;
}

/** Shown when code of the app could not be loaded. */
export function LoadFailedView({ hasRetried, onRetry }: LoadFailedViewProps) {
  const { common } = CurrentLanguage.Language;
  const isOnline = useRetryOnReturn(onRetry);
  const remedy = useCodeRetry(hasRetried, onRetry);
  if (!remedy) return <LoadingView />;
  return (
    <View style={styles.centered}>
      <AppText type={TextType.NORMAL} style={styles.text}>
        {isOnline ? remedy.text : common.alert.offlineAlert}
      </AppText>
      <AppButton title={remedy.title} onPress={remedy.onPress} />
    </View>
  );
}

const styles = StyleSheet.create({
  centered: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
  text: { textAlign: 'center' },
});
