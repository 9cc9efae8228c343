import { monotonicTime } from '../../core/dates/measuredTime';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import type { SnackbarNotice } from '../../core/notices';
import { session } from '../../core/session/session';
import { announce } from '../../platform/announce';
import { observable } from '../observable';
import { dialogs } from './dialogs';

const SHORT = 2500;
const LONG = 4000;
/** A notice stays at least this long before the next one takes its place. */
const SHORTEST = 1200;

interface ShownSnackbar extends SnackbarNotice {
  id: number;
}

const current = observable<ShownSnackbar | null>(null);
const waiting: SnackbarNotice[] = [];
let standing: SnackbarNotice | null = null;
let lastId = 0;
let shownAt = 0;
let timer: ReturnType<typeof setTimeout> | undefined;

const next = () => present(waiting.shift() ?? standing);

function scheduleNext({ duration = SHORT, isMinor }: SnackbarNotice) {
  clearTimeout(timer);
  if (duration === 'indefinite') return;
  const isHurried = waiting.length > 0 && (isMinor || !waiting[0].isMinor);
  const time = isHurried ? Math.min(duration, SHORTEST) : duration;
  timer = setTimeout(next, Math.max(0, shownAt + time - monotonicTime()));
}

function present(notice: SnackbarNotice | null) {
  clearTimeout(timer);
  shownAt = monotonicTime();
  current.set(notice && { ...notice, id: ++lastId });
  if (!notice) return;
  // VoiceOver doesn't read out new notices by itself.
  if (PlatformHelper.isIosApp()) announce(notice.text);
  scheduleNext(notice);
}

/** Short notices at the bottom of the screen, one after another. */
export const Snackbar = {
  LENGTH_SHORT: SHORT,
  LENGTH_LONG: LONG,
  LENGTH_INDEFINITE: 'indefinite' as const,

  use: current.use,

  isShown: (text: string) => current.get()?.text === text,

  show(notice: SnackbarNotice) {
    if (dialogs.hasLastWord()) return;
    // A notice without an end waits for a result, which never comes once the user has signed out.
    if (notice.duration === 'indefinite') {
      session.getSessionEnd().addEventListener('abort', () => Snackbar.withdraw(notice.text));
    }
    if (notice.isStanding) standing = notice;
    const shown = current.get();
    const isSame = shown?.text === notice.text && shown.action?.text === notice.action?.text;
    // "Downloading …" gives way to its result at once, and a repeated notice just stays longer.
    const givesWay = shown?.duration === 'indefinite' && (shown.isStanding || !notice.isMinor);
    if (!shown || isSame || givesWay) {
      present(notice);
      return;
    }
    if (notice.isStanding) return;
    const minor = waiting.at(-1)?.isMinor ? waiting.pop() : undefined;
    waiting.push(notice);
    if (minor && !notice.isMinor) waiting.push(minor);
    scheduleNext(shown);
  },

  dismiss() {
    if (current.get()?.isStanding) standing = null;
    next();
  },

  /** Takes back one notice, whether it is shown or waits. */
  withdraw(text: string) {
    const others = waiting.filter((notice) => notice.text !== text);
    waiting.splice(0, waiting.length, ...others);
    if (standing?.text === text) standing = null;
    if (Snackbar.isShown(text)) next();
  },
};
