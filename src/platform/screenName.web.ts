import { announce } from './announce';
import type { ScreenName } from './screenName';

/**
 * When to look for a new screen's heading, in milliseconds: after the screen has slid in, and again for
 * screens that show their heading only once they have loaded.
 */
const LOOKS = [400, 1200, 3000, 6000];

let timer: ReturnType<typeof setTimeout> | undefined;
let isHeard = true;

/**
 * The heading of the screen in front. Skips the screens below it, which stay in the page, and dialogs, which
 * have headings of their own.
 */
function headingInFront(selector: string): string | undefined {
  const isInFront = (element: Element) => {
    if (element.closest('[aria-modal]')) return false;
    const { left, top, width, height } = element.getBoundingClientRect();
    return element.contains(document.elementFromPoint(left + width / 2, top + height / 2));
  };
  const heading = [...document.querySelectorAll(selector)].find(isInFront);
  return heading?.textContent?.trim() || undefined;
}

function say(name: string) {
  if (isHeard) return;
  isHeard = true;
  // After a press on a tab, the screen reader has already read out its name.
  if (document.activeElement?.getAttribute('role') !== 'tab') announce(name);
}

export const screenName: ScreenName = {
  show({ title, appName, isNew }) {
    if (isNew) isHeard = false;
    const write = (name?: string) => {
      document.title = name && name !== appName ? `${name} – ${appName}` : appName;
    };
    const look = (turn: number) => {
      clearTimeout(timer);
      timer = setTimeout(() => {
        const name = headingInFront('h1') ?? title ?? headingInFront('h2, h3');
        if (name) {
          write(name);
          say(name);
        } else if (turn + 1 < LOOKS.length) look(turn + 1);
      }, LOOKS[turn]);
    };
    if (isNew) write(title);
    look(0);
  },
};
