import { useState } from 'react';
import { AppHelper } from '../core/AppHelper';
import { observable } from '../ui/observable';

const drafts = observable<Record<string, string>>({});

/** A text that its writer finds again after leaving the screen, for as long as the app runs. */
export function useDraft(place: string) {
  const [key] = useState(() => `${AppHelper.getAppUser().userId} ${place}`);
  const write = (text: string) => drafts.set({ ...drafts.get(), [key]: text });
  return {
    text: drafts.use()[key] ?? '',
    write,
    /** What could not be sent stands before what was written since. */
    giveBack: (text: string) => write([text, drafts.get()[key]].filter(Boolean).join('\n')),
  };
}
