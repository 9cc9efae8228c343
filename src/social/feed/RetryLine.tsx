import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { Touchable } from '../../ui/Touchable';

/** Where comments could not be loaded, beside those that are there. */
export const RetryLine = ({ retry }: { retry: () => Promise<void> }) => (
  <Touchable onPress={() => void retry()} style={styles.line}>
    <AppText type={TextType.XSMEDIUM} style={styles.text}>
      {CurrentLanguage.Language.common.tryAgainText}
    </AppText>
  </Touchable>
);

const styles = AppStyleSheet.create({
  line: { alignSelf: 'flex-start', paddingVertical: 12, paddingHorizontal: 16 },
  text: { color: CurrentTheme.Theme.PRIMARYCOLOR },
});
