import { type Dispatch, useEffect, useRef, useState } from 'react';
import { getAutoComplete, getSuggestions } from '../requests';
import { type SearchAction, SearchActions } from '../searchReducer';

/** Long enough not to ask at every letter. */
const PAUSE = 300;
const FEW_LETTERS = 2;

export const isLongEnough = (text: string) => text.trim().length > FEW_LETTERS;

/** Completed queries for what is being typed, then what it may mean. An answer to an older text is dropped. */
export function useAssistance(dispatch: Dispatch<SearchAction>) {
  const [progress, setProgress] = useState<'asking' | 'answered' | 'empty' | 'failed'>('asking');
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const lastCall = useRef(0);

  const callOff = () => {
    clearTimeout(timer.current);
    lastCall.current += 1;
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: when the screen goes
  useEffect(() => callOff, []);

  const callRevampSearchFeatureAPIs = async (text: string) => {
    const call = ++lastCall.current;
    const isNewest = () => call === lastCall.current;
    try {
      const completions = await getAutoComplete(text);
      if (!isNewest()) return;
      dispatch({ type: SearchActions.UPDATE_AUTO_COMPLETE, payload: completions });
      const sections = await getSuggestions(text);
      if (!isNewest()) return;
      const payload = sections.filter(({ data }) => data.length > 0);
      dispatch({ type: SearchActions.UPDATE_SUGGESTION, payload });
      setProgress(payload.length > 0 ? 'answered' : 'empty');
    } catch {
      // It was only meant to help: the search itself goes on without.
      if (isNewest()) setProgress('failed');
    }
  };

  return {
    progress,
    callOff,
    /** The result is false for a text that is too short to ask for. */
    ask: (text: string): boolean => {
      callOff();
      if (!isLongEnough(text)) return false;
      // What was found for fewer letters stays until there is better; that there was nothing does not.
      setProgress((now) => (now === 'answered' ? now : 'asking'));
      timer.current = setTimeout(() => void callRevampSearchFeatureAPIs(text.trim()), PAUSE);
      return true;
    },
  };
}
