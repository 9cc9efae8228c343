import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { AlertButton, AlertNotice } from '../../core/notices';
import { session } from '../../core/session/session';
import { frontScreen } from '../frontScreen';
import { observable } from '../observable';

export interface Dialog extends AlertNotice {
  id: number;
  /** Of the screen that it belongs to; without one it lies over all of them. */
  screen?: string;
  buttons: AlertButton[];
}

const open = observable<readonly Dialog[]>([]);
let lastId = 0;

/** False for one that has been closed: its buttons stay in view while it fades out. */
function close(id: number): boolean {
  const others = open.get().filter((dialog) => dialog.id !== id);
  const wasOpen = others.length < open.get().length;
  if (wasOpen) open.set(others);
  return wasOpen;
}

/** The alerts on screen, the newest on top. */
export const dialogs = {
  use: open.use,

  /** Where its screen is not in front, others go on. */
  hasLastWord: () =>
    open.get().some(({ isLastWord, screen }) => isLastWord && (!screen || screen === frontScreen.get())),

  show(notice: AlertNotice) {
    if (dialogs.hasLastWord()) return;
    const buttons = [...(notice.buttons ?? [])];
    // Nobody may be shut in with a dialog that has no way out.
    if (buttons.length === 0 && !notice.isCancelable)
      buttons.push({ text: CurrentLanguage.Language.common.okButton, style: 'cancel' });
    const id = ++lastId;
    open.set([...open.get(), { ...notice, buttons, id }]);
    // Over the login form, its question would be asked of somebody else.
    session.getSessionEnd().addEventListener('abort', () => close(id));
  },

  press({ id }: Dialog, button: AlertButton) {
    if (close(id)) button.onPress?.();
  },

  dismiss({ id, isCancelable, onDismiss }: Dialog) {
    if (isCancelable && close(id)) onDismiss?.();
  },

  /** Takes back what does not hold any more. */
  withdraw: (title: string) => open.set(open.get().filter((dialog) => dialog.title !== title)),

  /** From now on, what is open is seen over this screen alone. */
  stayWith: (screen: string | undefined) => open.set(open.get().map((dialog) => ({ screen, ...dialog }))),
};
