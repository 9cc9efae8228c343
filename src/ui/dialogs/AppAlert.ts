import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { AlertButton } from '../../core/notices';
import { dialogs } from './dialogs';

export interface AppAlertOptions {
  title?: string;
  message?: string;
  positiveText?: string | null;
  onPositive?: () => void;
  negativeText?: string | null;
  onNegative?: () => void;
  neutralText?: string | null;
  onNeutral?: () => void;
  /** Lets a tap outside, the back key and Escape close it. */
  isCancelable?: boolean;
  onDismiss?: () => void;
  isLastWord?: boolean;
}

export const AppAlert = {
  /** Shows a dialog at once. With no button text it has a single "Ok". */
  show({ title, message, isCancelable = false, onDismiss, isLastWord, ...options }: AppAlertOptions) {
    const { positiveText, negativeText, neutralText } = options;
    const candidates: [string | null | undefined, AlertButton['style'], (() => void) | undefined][] = [
      [positiveText, 'default', options.onPositive],
      [negativeText, 'cancel', options.onNegative],
      [neutralText, undefined, options.onNeutral],
    ];
    const buttons: AlertButton[] = candidates.flatMap(([text, style, onPress]) =>
      text?.trim() ? [{ text, style, onPress }] : [],
    );
    if (!positiveText && !negativeText && !neutralText)
      buttons.push({ text: CurrentLanguage.Language.common.okButton, style: 'cancel' });
    dialogs.show({ title, message, buttons, isCancelable, onDismiss, isLastWord });
  },
};
