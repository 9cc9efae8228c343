import { StyleSheet, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppButton } from '../AppButton';
import { TextType } from '../AppText';
import { useRetryOnReturn } from './useRetryOnReturn';

interface RetryOverlayProps {
  /** Also called when the connection comes back. */
  retry: () => void;
  /** What a press does, if not the same. */
  onPress?: () => void;
  title?: string;
}

/** A retry button over the placeholders of content that could not be loaded. */
export function RetryOverlay({ retry, onPress = retry, title }: RetryOverlayProps) {
  useRetryOnReturn(retry);
  return (
    <View style={styles.over}>
      <AppButton
        buttonNeutral
        title={title ?? CurrentLanguage.Language.common.retryText}
        textType={TextType.SEMIBOLD}
        textStyle={styles.text}
        containerStyle={styles.button}
        onPress={onPress}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  over: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  button: { backgroundColor: Theme.WHITE, borderWidth: 1, borderColor: Theme.BORDER },
  text: { color: Theme.TEXTCOLORTHREE },
});
