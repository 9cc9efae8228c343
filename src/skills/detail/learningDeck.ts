import { AppHelper } from '../../core/AppHelper';
import { urlPart } from '../../core/lib/urlPart';
import { getJson } from '../../core/requests/request';
import { LearningContentType, type LearningItem } from '../learningItems';

export interface DeckItem extends LearningItem {
  /** From this deck, however the learner stood before. */
  isEnrolled: boolean;
}

/** The items from the active one on, then those before it. */
export function makeDeck(items: LearningItem[], activeId: number | string): DeckItem[] {
  const first = Math.max(
    items.findIndex(({ id }) => id === activeId),
    0,
  );
  return [...items.slice(first), ...items.slice(0, first)].map((item) => ({ ...item, isEnrolled: false }));
}

export const updateEnrollmentStatus = (deck: DeckItem[], id: DeckItem['id']): DeckItem[] =>
  deck.map((item) => (item.id === id ? { ...item, isEnrolled: true } : item));

const paths: Record<string, string | undefined> = {
  [LearningContentType.SELF_PACED]: 'enrolltoSelfPacedModule',
  [LearningContentType.MOOC]: 'enrolltoMoocModule',
};

/** Other kinds are enrolled in on their own pages. */
export const canEnrolFromDeck = ({ learningContentType }: LearningItem) => learningContentType in paths;

/** Resolves with false when more is needed, which the module's page knows. */
export const enrolFromDeck = async ({ id, learningContentType }: LearningItem): Promise<boolean> =>
  Boolean(await getJson(AppHelper.getApiUrl(`api/module/${paths[learningContentType]}/${urlPart(id)}`)));
