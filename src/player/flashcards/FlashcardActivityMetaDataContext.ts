import { createContext } from 'react';
import type { DeckLook } from './deck/FlashcardActivity';

interface FlashcardActivityMetaData extends DeckLook {
  /**
   * The message on how to complete the deck is open, or the learner is leaving: sounds, videos and countdowns
   * stop.
   */
  infoIconModalVisible?: boolean;
}

/** What all cards of an open deck share. */
export const FlashcardActivityMetaDataContext = createContext<FlashcardActivityMetaData>({});
