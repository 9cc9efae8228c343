import { showSnackbar } from './notices';
import { CurrentTheme } from './theme/CurrentTheme';
import { SNACKBAR_DURATION } from './theme/constants';

/** News of a failure, long enough to be read. */
export const showFailure = (text: string) =>
  showSnackbar({ text, duration: SNACKBAR_DURATION, backgroundColor: CurrentTheme.Theme.ALERT });

/** The same, gone again soon: another try is at hand. */
export const showFailureBriefly = (text: string) =>
  showSnackbar({ text, backgroundColor: CurrentTheme.Theme.ALERT });
