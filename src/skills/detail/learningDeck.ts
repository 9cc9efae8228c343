import { AppHelper } from '../../core/AppHelper';
import { readNumber } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import { getJson } from '../../core/requests/request';
import { isRefusedReply } from '../../core/requests/throwIfRefused';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { mayEnroll } from '../../models/module/enrolment';
import { Module } from '../../models/module/Module';
import { readSharedModule } from '../../models/module/requests';
import { costsCoins } from '../../profile/useWalletBalance';
import { LearningContentType, type LearningItem } from '../learningItems';

export interface DeckItem extends LearningItem {
  /** Whether the learner has enrolled from this deck; earlier enrolments aren't known. */
  isEnrolled: boolean;
}

/** Starts with the active item; those before it move to the end. */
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

/** Whether the card itself can enrol the learner. Other kinds of items need their own page for that. */
export const canEnrolFromDeck = ({ learningContentType }: LearningItem) => learningContentType in ways;

/**
 * Whether the module costs coins: its own page shows the price and asks before it takes them. If the server
 * sends nothing about a module, leave it to that page, too.
 */
export async function isForSale({ id }: LearningItem): Promise<boolean> {
  if (!ApplicationSettingsHelper.hasLearningWallet) return false;
  const { moduleData } = await readSharedModule(id);
  return !moduleData || costsCoins({ modulePrice: readNumber(moduleData.modulePrice, 0) });
}

/** False if the learner was refused, or if somebody has to approve the enrolment first. */
export const mayEnrolFromDeck = ({ id, title, learningContentType }: LearningItem): Promise<boolean> =>
  mayEnroll({
    moduleId: Number(id),
    name: title,
    moduleType: ways[learningContentType].moduleType,
  });

/** False if the server did not enrol the learner: the module's own page may have to ask for more. */
export async function enrolFromDeck({ id, learningContentType }: LearningItem): Promise<boolean> {
  const { path } = ways[learningContentType];
  const reply = await getJson(AppHelper.getApiUrl(`api/module/${path}/${urlPart(id)}`));
  return Boolean(reply) && !isRefusedReply(reply);
}
