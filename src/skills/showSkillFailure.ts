import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { showSnackbar } from '../core/notices';
import { CurrentTheme } from '../core/theme/CurrentTheme';

export const showSkillFailure = () =>
  showSnackbar({
    text: CurrentLanguage.Language.common.alert.somethingWentWrong,
    backgroundColor: CurrentTheme.Theme.WARNING,
  });
