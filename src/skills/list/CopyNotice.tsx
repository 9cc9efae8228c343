import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';

/** One customer wants its learners reminded of what they may not do with the content. */
export const CopyNotice = () =>
  AppHelper.isKREIWEILWRUXO() ? (
    <AppText type={TextType.SNORMAL} style={styles.text}>
      {CurrentLanguage.Language.common.alert.prohibitedMessage}
    </AppText>
  ) : null;

const styles = AppStyleSheet.create({
  text: { marginHorizontal: 16, marginVertical: 8, color: CurrentTheme.Theme.TEXTCOLORFIVE },
});
