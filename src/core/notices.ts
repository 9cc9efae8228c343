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
  /** Nothing else is said until it is answered. */
  isLastWord?: boolean;
}

export interface SnackbarNotice {
  text: string;
  /** Milliseconds, or "indefinite" until it is dismissed. */
  duration?: number | 'indefinite';
  backgroundColor?: string;
  textColor?: string;
  action?: { text: string; textColor?: string; onPress?: () => void };
  /** Tells how things stand: passing notices cover it only for their time. */
  isStanding?: boolean;
  /** What it offers is the only way on. */
  hasNoClose?: boolean;
}

export interface Notices {
  showAlert(notice: AlertNotice): void;
  showSnackbar(notice: SnackbarNotice): void;
}

let notices: Notices | null = null;
const waiting: ((notices: Notices) => void)[] = [];

/** The interface hands over its dialogs here; what was said before that is shown then. */
export function provideNotices(provided: Notices | null) {
  notices = provided;
  if (notices) for (const show of waiting.splice(0)) show(notices);
}

const say = (show: (notices: Notices) => void) => {
  if (notices) show(notices);
  else waiting.push(show);
};

export const showAlert = (notice: AlertNotice) => say((to) => to.showAlert(notice));

export const showSnackbar = (notice: SnackbarNotice) => say((to) => to.showSnackbar(notice));
