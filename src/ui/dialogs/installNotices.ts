import { provideNotices } from '../../core/notices';
import { dialogs } from './dialogs';
import { Snackbar } from './Snackbar';

/** Lets `core` and `models` show alerts and snackbars, which they cannot import. Called once at the start. */
export const installNotices = () => provideNotices({ showAlert: dialogs.show, showSnackbar: Snackbar.show });
