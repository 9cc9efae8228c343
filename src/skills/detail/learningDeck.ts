import { AppHelper } from '../../core/AppHelper';
import { urlPart } from '../../core/lib/urlPart';
import { saysNo } from '../../core/requests/refuseNo';
import { getJson } from '../../core/requests/request';
import { mayEnroll } from '../../models/module/enrolment';
import { Module } from '../../models/module/Module';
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

const { SELFPACED, MOOC } = Module.ModuleTypes;

const ways: Record<string, { moduleType: number; path: string }> = {
  [LearningContentType.SELF_PACED]: { moduleType: SELFPACED, path: 'enrolltoSelfPacedModule' },
  [LearningContentType.MOOC]: { moduleType: MOOC, path: 'enrolltoMoocModule' },
};

/** Other kinds are enrolled in on their own pages. */
export const canEnrolFromDeck = ({ learningContentType }: LearningItem) => learningContentType in ways;

/** False when the learner has been refused or somebody has to agree first. */
export const mayEnrolFromDeck = ({ id, title, learningContentType }: LearningItem): Promise<boolean> =>
  mayEnroll({
    moduleId: Number(id),
    name: title,
    moduleType: ways[learningContentType].moduleType,
  });

/** Resolves with false when more is needed, which the module's page knows. */
export async function enrolFromDeck({ id, learningContentType }: LearningItem): Promise<boolean> {
  const { path } = ways[learningContentType];
  const reply = await getJson(AppHelper.getApiUrl(`api/module/${path}/${urlPart(id)}`));
  return Boolean(reply) && !saysNo(reply);
}
