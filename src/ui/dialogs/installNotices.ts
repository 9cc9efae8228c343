import { provideNotices } from '../../core/notices';
import { dialogs } from './dialogs';
import { Snackbar } from './Snackbar';

/** Gives core and models their voice: call it once at start. */
export const installNotices = () => provideNotices({ showAlert: dialogs.show, showSnackbar: Snackbar.show });
