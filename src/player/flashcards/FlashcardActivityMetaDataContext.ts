import { createContext } from 'react';
import type { DeckLook } from './deck/FlashcardActivity';

interface FlashcardActivityMetaData extends DeckLook {
  /** The note on how the activity is completed is open: nothing plays and no time runs. */
  infoIconModalVisible?: boolean;
}

/** What all cards of a deck have in common. */
export const FlashcardActivityMetaDataContext = createContext<FlashcardActivityMetaData>({});
