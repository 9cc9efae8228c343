import { showSnackbar } from './notices';
import { CurrentTheme } from './theme/CurrentTheme';
import { SNACKBAR_DURATION } from './theme/constants';

/** Shows a failure, long enough to be read. */
export const showFailure = (text: string) =>
  showSnackbar({ text, duration: SNACKBAR_DURATION, backgroundColor: CurrentTheme.Theme.ALERT });

/** Shows a failure for a short time, where people can simply try again. */
export const showFailureBriefly = (text: string) =>
  showSnackbar({ text, backgroundColor: CurrentTheme.Theme.ALERT });
