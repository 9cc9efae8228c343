import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { useRetryOnReturn } from '../../ui/lists/useRetryOnReturn';
import { Touchable } from '../../ui/Touchable';

/** Offers to load comments again, next to those that could be loaded. */
export function RetryLine({ retry }: { retry: () => Promise<unknown> }) {
  // Reload once there is a connection: if the user's own comment is missing, they may write it twice.
  useRetryOnReturn(retry);
  return (
    <Touchable onPress={() => void retry()} style={styles.line}>
      <AppText type={TextType.XSMEDIUM} style={styles.text}>
        {CurrentLanguage.Language.common.tryAgainText}
      </AppText>
    </Touchable>
  );
}

const styles = AppStyleSheet.create({
  line: { alignSelf: 'flex-start', paddingVertical: 12, paddingHorizontal: 16 },
  text: { color: CurrentTheme.Theme.PRIMARYCOLOR },
});
