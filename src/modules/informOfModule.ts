import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import { showSnackbar } from '../core/notices';
import { CurrentTheme } from '../core/theme/CurrentTheme';

/**
 * Shows a notice that names a module. With the duration 'indefinite', it stays until the user presses "OK".
 */
export function informOfModule(text: string, moduleName: string, duration: number | 'indefinite') {
  const { INFO, WHITE } = CurrentTheme.Theme;
  showSnackbar({
    text: fillTerms(text, { moduleName }),
    duration,
    backgroundColor: INFO,
    action: { text: CurrentLanguage.Language.common.okayText, textColor: WHITE },
  });
}
