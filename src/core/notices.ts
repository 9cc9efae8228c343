export interface AlertButton {
  text: string;
  onPress?: () => void;
  style?: 'default' | 'cancel' | 'destructive';
}

export interface AlertNotice {
  title?: string;
  message?: string;
  buttons?: AlertButton[];
  isCancelable?: boolean;
  onDismiss?: () => void;
  /** No other alert opens until this one is answered. */
  isLastWord?: boolean;
}

export interface SnackbarNotice {
  text: string;
  /** How long the snackbar is shown, in milliseconds; "indefinite" until somebody dismisses it. */
  duration?: number | 'indefinite';
  backgroundColor?: string;
  textColor?: string;
  action?: { text: string; textColor?: string; onPress?: () => void };
  /** Shows a lasting state, such as being offline: other snackbars cover it only while they are shown. */
  isStanding?: boolean;
  /** There may be dozens of these: only the newest waits, behind all others, and cuts none of them short. */
  isMinor?: boolean;
  /** No close button: the action is the only way on. */
  hasNoClose?: boolean;
}

export interface Notices {
  showAlert(notice: AlertNotice): void;
  showSnackbar(notice: SnackbarNotice): void;
}

let notices: Notices | null = null;
const waiting: ((notices: Notices) => void)[] = [];

/** The dialogs and snackbars of the interface register here. Notices that came earlier are then shown. */
export function provideNotices(provided: Notices | null) {
  notices = provided;
  if (notices) for (const show of waiting.splice(0)) show(notices);
}

const notify = (show: (notices: Notices) => void) => {
  if (notices) show(notices);
  else waiting.push(show);
};

export const showAlert = (notice: AlertNotice) => notify((to) => to.showAlert(notice));

export const showSnackbar = (notice: SnackbarNotice) => notify((to) => to.showSnackbar(notice));
