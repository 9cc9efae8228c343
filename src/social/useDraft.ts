import { useState } from 'react';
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
    text: drafts.use()[key] ?? '',
    write: (text: string) => writeAt(key, text),
    giveBack: (text: string) => giveBackAt(key, text),
  };
}
