import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { showSnackbar } from '../core/notices';
import { CurrentTheme } from '../core/theme/CurrentTheme';

/** On another device: what was written or answered here meanwhile counts no more. */
export const sayAlreadySubmitted = () =>
  showSnackbar({
    text: CurrentLanguage.Language.peopleEvaluation.alreadySubmittedMessage,
    backgroundColor: CurrentTheme.Theme.WARNING,
  });
