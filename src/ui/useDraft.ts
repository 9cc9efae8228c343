import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { AppHelper } from '../core/AppHelper';
import { observable } from './observable';
import { startRestartConfirmation } from './useLeaveConfirmation';

const drafts = observable<Record<string, string>>({});

const keyOf = (place: string) => {
  const { dbPointer, userId } = AppHelper.getAppUser();
  return `${dbPointer} ${userId} ${place}`;
};
/** What ends the question about each text that a restart would lose. */
const questions = new Map<string, () => void>();

function stopAsking(key: string) {
  questions.get(key)?.();
  questions.delete(key);
}

/** Asks before a restart until the text is sent or deleted, even if its screen is closed before that. */
function askWhileKept(key: string) {
  if (!drafts.get()[key]?.trim()) stopAsking(key);
  else if (!questions.has(key)) {
    questions.set(key, startRestartConfirmation());
    // The next person to sign in could neither send the text nor delete it.
    AppHelper.getSessionEnd().addEventListener('abort', () => stopAsking(key));
  }
}

function writeAt(key: string, text: string, isAsked: boolean) {
  drafts.set({ ...drafts.get(), [key]: text });
  if (isAsked) askWhileKept(key);
}
/** Puts a text that could not be sent back into the draft, before what was written since. */
const giveBackAt = (key: string, text: string, isAsked: boolean) =>
  writeAt(key, [text, drafts.get()[key]].filter(Boolean).join('\n'), isAsked);

/** Reads what the signed-in user has kept there, for code that must not render again with each letter. */
export function draftReader(place: string): () => string {
  const key = keyOf(place);
  return () => drafts.get()[key] ?? '';
}

/** For a text that the server refuses after its screen was closed. */
export const restoreDraft = (place: string, text: string) => giveBackAt(keyOf(place), text, true);

/** For a text whose chat, post or comment is gone: nobody could send it any more, or delete it. */
export const stopAskingAbout = (place: string) => stopAsking(keyOf(place));

/**
 * A text that its writer finds again after leaving the screen, for as long as the app runs. With `isAsked`,
 * the user is asked before a reload or an update loses it.
 */
export function useDraft(place: string, isAsked = false) {
  const [key] = useState(() => keyOf(place));
  useEffect(() => {
    if (isAsked) askWhileKept(key);
  }, [isAsked, key]);
  return {
    text: drafts.useOnly(key)[key] ?? '',
    write: (text: string) => writeAt(key, text, isAsked),
    giveBack: (text: string) => giveBackAt(key, text, isAsked),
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
