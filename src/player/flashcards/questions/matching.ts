import type { FlashcardPageItem } from '../deck/FlashcardPageItem';
import type { MatchPair } from '../deck/FlashcardQuestion';

export const MATCH_PAIR_COLORS = ['#155799', '#FF7BE9', '#8664C3', '#10DDBC', '#FFD200', '#D76B26'];

/** A pair has the colour of its source. */
export const pairColor = (sourceIndex: number) => MATCH_PAIR_COLORS[sourceIndex % MATCH_PAIR_COLORS.length];

/** For each source's position, the position of its destination. */
export type Matches = ReadonlyMap<number, number>;

/** The answer, once every source has a match. Empty before. */
export function matchAnswer(
  sources: FlashcardPageItem[],
  destinations: FlashcardPageItem[],
  matches: Matches,
): MatchPair[] {
  if (matches.size < sources.length) return [];
  return sources.map((source, index) => {
    const order = matches.get(index)!;
    return [{ ...destinations[order], order } as MatchPair[0], source];
  });
}
