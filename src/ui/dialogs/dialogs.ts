import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { AlertButton, AlertNotice } from '../../core/notices';
import { session } from '../../core/session/session';
import { frontScreen } from '../frontScreen';
import { observable } from '../observable';

export interface Dialog extends AlertNotice {
  id: number;
  /** The key of the screen that the dialog belongs to. Without it, the dialog is above all screens. */
  screen?: string;
  buttons: AlertButton[];
}

const open = observable<readonly Dialog[]>([]);
let lastId = 0;

/** Returns false if the dialog was closed before: its buttons stay visible while it fades out. */
function close(id: number): boolean {
  const others = open.get().filter((dialog) => dialog.id !== id);
  const wasOpen = others.length < open.get().length;
  if (wasOpen) open.set(others);
  return wasOpen;
}

/** The alerts on screen, the newest on top. */
export const dialogs = {
  use: open.use,

  /** Whether an alert is open that no other may follow. It counts only while its screen is in front. */
  hasLastWord: () =>
    open.get().some(({ isLastWord, screen }) => isLastWord && (!screen || screen === frontScreen.get())),

  show(notice: AlertNotice) {
    if (dialogs.hasLastWord()) return;
    const buttons = [...(notice.buttons ?? [])];
    // Without a button, and not cancelable, the dialog could never be closed.
    if (buttons.length === 0 && !notice.isCancelable)
      buttons.push({ text: CurrentLanguage.Language.common.okButton, style: 'cancel' });
    const id = ++lastId;
    open.set([...open.get(), { ...notice, buttons, id }]);
    // The next user must not be asked a question that was meant for this one.
    session.getSessionEnd().addEventListener('abort', () => close(id));
  },

  press({ id, isLastWord }: Dialog, button: AlertButton) {
    if (!close(id)) return;
    // After the last word, no earlier alert may come back.
    if (isLastWord) open.set([]);
    button.onPress?.();
  },

  dismiss({ id, isCancelable, onDismiss }: Dialog) {
    if (isCancelable && close(id)) onDismiss?.();
  },

  /** Closes the dialogs with this title, because what they say is no longer true. */
  withdraw: (title: string) => open.set(open.get().filter((dialog) => dialog.title !== title)),

  /** Ties the open dialogs to this screen: they are visible only while it is in front. */
  stayWith: (screen: string | undefined) => open.set(open.get().map((dialog) => ({ screen, ...dialog }))),
};
