import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { inOwnTerms } from '../core/languages/inOwnTerms';
import { showSnackbar } from '../core/notices';
import { CurrentTheme } from '../core/theme/CurrentTheme';

/** A notice that names a module; it stays until "OK" when the duration says so. */
export function informOfModule(text: string, moduleName: string, duration: number | 'indefinite') {
  const { INFO, WHITE } = CurrentTheme.Theme;
  showSnackbar({
    text: inOwnTerms(text, { moduleName }),
    duration,
    backgroundColor: INFO,
    action: { text: CurrentLanguage.Language.common.okayText, textColor: WHITE },
  });
}
