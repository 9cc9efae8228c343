import { readNumber, readRecords } from '../../../core/lib/readValues';
import { shuffle } from '../../../core/lib/shuffle';
import { FlashcardPageItem, type FlashcardPageItemRecord } from './FlashcardPageItem';
import { FlashcardPageMetaData, type FlashcardPageMetaDataRecord } from './FlashcardPageMetaData';
import type { MatchPair } from './FlashcardQuestion';

export interface FlashcardPageRecord {
  pageId?: number;
  /** Counts from 1. */
  pageSequence?: number;
  pageMetaData?: FlashcardPageMetaDataRecord | null;
  pageItems?: FlashcardPageItemRecord[] | null;
  isNew?: boolean;
}

export interface MatchResult {
  isCorrect: boolean;
  /** The position of the right destination among those on the screen. */
  destinationIndexOnShuffledItem: number;
}

const groupOf = (item: FlashcardPageItem | undefined) => item?.itemContent?.group;

/** One card of a deck. */
export class FlashcardPage {
  readonly pageId: number;
  readonly pageSequence: number;
  readonly pageMetaData: FlashcardPageMetaData;
  readonly pageItems: FlashcardPageItem[];

  constructor(record: FlashcardPageRecord) {
    this.pageId = readNumber(record.pageId, 0) || Date.now();
    this.pageSequence = readNumber(record.pageSequence, 0);
    this.pageMetaData = new FlashcardPageMetaData(record.pageMetaData);
    this.pageItems = readRecords(record.pageItems).map((item) => new FlashcardPageItem(item));
  }

  isQuiz() {
    return this.pageMetaData.isQuiz();
  }
  isMandatory() {
    return this.pageMetaData.isMandatory();
  }
  isUnanswered() {
    return this.pageMetaData.questionResponse?.isAnswered() === false;
  }

  /**
   * The question's items, and the items of each option. Options keep the order in which they first appear on
   * the page.
   */
  getQuestionAndOptionsForNormalQuiz() {
    const question: FlashcardPageItem[] = [];
    const options = new Map<string, FlashcardPageItem[]>();
    for (const item of this.pageItems) {
      const { type, group } = item.itemContent ?? {};
      const key = group ?? '';
      if (type === 'question') question.push(item);
      if (type === 'option') options.set(key, [...(options.get(key) ?? []), item]);
    }
    return { question, options };
  }

  getMatchSourceItems() {
    return this.matchItems('source');
  }
  /**
   * While the question is open, each call shuffles the destinations. Afterwards they keep the order in which
   * the learner saw them matched; those without a match come last.
   */
  getMatchDestinationItems(): FlashcardPageItem[] {
    const targets = this.matchItems('target');
    if (this.isUnanswered()) return shuffle(targets);
    const matched = this.savedPairs()
      .map(([destination]) => destination)
      .sort((one, other) => one.order - other.order)
      // Use the item from the page instead of the saved copy, whose picture address may have expired.
      .map((saved) => targets.find(({ pageItemId }) => pageItemId === saved.pageItemId))
      .filter((item) => item !== undefined);
    return [...matched, ...targets.filter((item) => !matched.includes(item))];
  }
  /** Whether each source was matched correctly. Empty while the question is open. */
  getResultOfMatchItemsBasedOnSourceItems(
    sources: FlashcardPageItem[],
    shownDestinations: FlashcardPageItem[],
  ): MatchResult[] {
    if (this.isUnanswered()) return [];
    const pairs = this.savedPairs();
    return sources.map((source, index) => {
      const group = groupOf(source);
      const pair = pairs[index];
      return {
        isCorrect: pair !== undefined && groupOf(pair[0]) === group,
        destinationIndexOnShuffledItem: shownDestinations.findIndex((item) => groupOf(item) === group),
      };
    });
  }

  private matchItems(entity: 'source' | 'target') {
    if (!this.pageMetaData.questionConfig?.getIsMatchOptions()) return [];
    return this.pageItems.filter(({ itemContent }) => itemContent?.matchEntityType === entity);
  }
  private savedPairs() {
    return (this.pageMetaData.questionResponse?.getAnswer() ?? []) as MatchPair[];
  }
}
