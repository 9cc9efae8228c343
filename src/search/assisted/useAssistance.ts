import { type Dispatch, useEffect, useRef, useState } from 'react';
import { getAutoComplete, getSuggestions } from '../requests';
import { type SearchAction, SearchActions } from '../searchReducer';

/** How long the typing has to pause before suggestions are loaded, in milliseconds. */
const PAUSE = 300;
const FEW_LETTERS = 2;

const isLongEnough = (text: string) => text.trim().length > FEW_LETTERS;

/** Loads completions of the typed text, then suggestions. Late replies to an earlier text are ignored. */
export function useAssistance(dispatch: Dispatch<SearchAction>) {
  const [progress, setProgress] = useState<'asking' | 'answered' | 'empty' | 'failed'>('asking');
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const lastCall = useRef(0);

  const cancel = () => {
    clearTimeout(timer.current);
    lastCall.current += 1;
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: only on unmount
  useEffect(() => cancel, []);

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
      // Suggestions are optional: the search works without them.
      if (isNewest()) setProgress('failed');
    }
  };

  return {
    progress,
    cancel,
    /** Loads suggestions after a pause. Returns false if the text is too short. */
    ask: (text: string): boolean => {
      cancel();
      if (!isLongEnough(text)) return false;
      // Keep showing earlier suggestions until new ones arrive, but not the note that there were none.
      setProgress((now) => (now === 'answered' ? now : 'asking'));
      timer.current = setTimeout(() => void callRevampSearchFeatureAPIs(text.trim()), PAUSE);
      return true;
    },
  };
}
