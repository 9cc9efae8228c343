import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { showSnackbar } from '../core/notices';
import { CurrentTheme } from '../core/theme/CurrentTheme';

/** Shows the learner that another device has already handed in, so the answers given here don't count. */
export const showAlreadySubmitted = () =>
  showSnackbar({
    text: CurrentLanguage.Language.peopleEvaluation.alreadySubmittedMessage,
    backgroundColor: CurrentTheme.Theme.WARNING,
  });
