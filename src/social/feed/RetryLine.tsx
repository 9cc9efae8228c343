import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { useRetryOnReturn } from '../../ui/lists/useRetryOnReturn';
import { Touchable } from '../../ui/Touchable';

interface RetryLineProps {
  retry: () => Promise<unknown>;
  /** The comments are already loading again: another press would only restart a slow request. */
  isLoading?: boolean;
}

/** Offers to load comments again, next to those that could be loaded. */
export function RetryLine({ retry, isLoading = false }: RetryLineProps) {
  // Reload once there is a connection: if the user's own comment is missing, they may write it twice.
  useRetryOnReturn(retry);
  const { common } = CurrentLanguage.Language;
  return (
    <Touchable disabled={isLoading} onPress={() => void retry()} style={styles.line}>
      <AppText type={TextType.XSMEDIUM} style={styles.text}>
        {isLoading ? common.fetchingView.loadingInProgress : common.tryAgainText}
      </AppText>
    </Touchable>
  );
}

const styles = AppStyleSheet.create({
  line: { alignSelf: 'flex-start', paddingVertical: 12, paddingHorizontal: 16 },
  text: { color: CurrentTheme.Theme.PRIMARYCOLOR },
});
