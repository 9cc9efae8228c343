import { View } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { AppText, TextType } from './AppText';
import { Touchable } from './Touchable';

interface MediaFailureProps {
  text: string;
  onRetry?: () => void;
  color?: string;
  /** Takes up space in the layout, as much as its text needs, instead of covering the box around it. */
  isInFlow?: boolean;
}

/** Takes the place of a video, a sound or a picture that cannot be shown. */
export function MediaFailure(props: MediaFailureProps) {
  const { text, onRetry, color = CurrentTheme.Theme.WHITE, isInFlow } = props;
  return (
    <View style={[styles.failure, isInFlow ? styles.inFlow : styles.cover]} accessibilityLiveRegion="polite">
      <AppText type={TextType.SBOLD} style={[styles.text, { color }]}>
        {text}
      </AppText>
      {onRetry && (
        <Touchable
          onPress={onRetry}
          hitSlop={{ top: 5, bottom: 5 }}
          style={[styles.retry, { borderColor: color }]}
        >
          <AppText type={TextType.SBOLD} style={{ color }}>
            {CurrentLanguage.Language.common.tryAgainText}
          </AppText>
        </Touchable>
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  cover: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0 },
  inFlow: { flexGrow: 1 },
  failure: {
    padding: 10,
    gap: 12,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  text: { textAlign: 'center' },
  retry: { paddingHorizontal: 16, paddingVertical: 8, borderWidth: 1, borderRadius: 18 },
});
