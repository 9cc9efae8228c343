import type { LayoutDirection } from './layoutDirection';

const KEY = 'korval.layoutDirection';

function readStored(): boolean {
  try {
    return window.localStorage.getItem(KEY) === 'rtl';
  } catch {
    return false;
  }
}

let current: boolean | undefined;

function isRTL(): boolean {
  if (current === undefined) {
    current = readStored();
    document.documentElement.dir = current ? 'rtl' : 'ltr';
  }
  return current;
}

export const layoutDirection: LayoutDirection = {
  isRTL,
  setRTL: (wanted) => {
    isRTL();
    try {
      window.localStorage.setItem(KEY, wanted ? 'rtl' : 'ltr');
    } catch {
      // The direction can't be saved, so a restart would not change it and the app would restart again and
      // again. Change it at once instead.
      current = wanted;
      document.documentElement.dir = wanted ? 'rtl' : 'ltr';
    }
  },
};
