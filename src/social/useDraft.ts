import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { AppHelper } from '../core/AppHelper';
import { observable } from '../ui/observable';

const drafts = observable<Record<string, string>>({});

const keyOf = (place: string) => {
  const { dbPointer, userId } = AppHelper.getAppUser();
  return `${dbPointer} ${userId} ${place}`;
};
const writeAt = (key: string, text: string) => drafts.set({ ...drafts.get(), [key]: text });
/** What could not be sent stands before what was written since. */
const giveBackAt = (key: string, text: string) =>
  writeAt(key, [text, drafts.get()[key]].filter(Boolean).join('\n'));

/** For what turns out to be refused when its screen has long been closed. */
export const giveBackDraft = (place: string, text: string) => giveBackAt(keyOf(place), text);

/** A text that its writer finds again after leaving the screen, for as long as the app runs. */
export function useDraft(place: string) {
  const [key] = useState(() => keyOf(place));
  return {
    text: drafts.useOnly(key)[key] ?? '',
    write: (text: string) => writeAt(key, text),
    giveBack: (text: string) => giveBackAt(key, text),
  };
}

/**
 * For forms with more than a text: `entered` is written down as the form goes, since a session that ends takes it away
 * without a question. The result lets go of it.
 */
export function useKeepAtEnd(write: (text: string) => void, entered: () => object | null) {
  const isGivenUp = useRef(false);
  const end = useEffectEvent(() => {
    const left = isGivenUp.current ? null : entered();
    write(left ? JSON.stringify(left) : '');
  });
  useEffect(() => () => end(), []);
  return () => {
    isGivenUp.current = true;
    write('');
  };
}
