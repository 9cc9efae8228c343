import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { AppHelper } from '../core/AppHelper';
import { observable } from '../ui/observable';

const drafts = observable<Record<string, string>>({});

const keyOf = (place: string) => {
  const { dbPointer, userId } = AppHelper.getAppUser();
  return `${dbPointer} ${userId} ${place}`;
};
const writeAt = (key: string, text: string) => drafts.set({ ...drafts.get(), [key]: text });
/** Puts a text that could not be sent back into the draft, before what was written since. */
const giveBackAt = (key: string, text: string) =>
  writeAt(key, [text, drafts.get()[key]].filter(Boolean).join('\n'));

/** For a text that the server refuses after its screen was closed. */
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
 * For forms with more than a text: keeps what `entered` returns when the form closes, since the end of a
 * session closes it without a question. The returned function forgets it.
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
