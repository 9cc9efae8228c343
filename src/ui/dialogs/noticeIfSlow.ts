import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { frontScreen } from '../frontScreen';
import { Snackbar } from './Snackbar';

/** How long a press may seem to do nothing, in milliseconds. */
export const PATIENCE = 1500;

/** One for each request whose notice is shown. */
const slow = new Set<object>();

/**
 * For presses that change nothing on the screen until the server has replied. If that takes a while, a notice asks to
 * wait. It disappears with the reply, or once people leave the screen.
 */
export async function noticeIfSlow<Reply>(reply: Promise<Reply>): Promise<Reply> {
  const { pleaseWaitText: text } = CurrentLanguage.Language.module;
  const request = {};
  const timer = setTimeout(() => {
    slow.add(request);
    Snackbar.show({ text, duration: 'indefinite', isMinor: true });
  }, PATIENCE);
  const end = () => {
    clearTimeout(timer);
    stopListening();
    if (slow.delete(request) && slow.size === 0) Snackbar.withdraw(text);
  };
  const screen = frontScreen.get();
  const stopListening = frontScreen.subscribe(() => {
    if (frontScreen.get() !== screen) end();
  });
  try {
    return await reply;
  } finally {
    end();
  }
}
