import { parseJson } from '../../../core/lib/parseJson';
import { readList, readNumber, readRecord, readRecords } from '../../../core/lib/readValues';
import { FlashcardPage, type FlashcardPageRecord } from './FlashcardPage';

export const FlashcardActivityLayouts = { FIXED: 'fixed', FLOATING: 'floating' } as const;

/** The layout and colours of a deck. */
export interface DeckLook {
  previewLayout?: string;
  themeBackgroundColor?: string;
  themeColor?: string;
}

export interface FlashcardActivityRecord {
  activityId: number;
  analyticsId: number;
  /** A `DeckLook` as JSON text. */
  activityMetaData?: string;
  flashcardPages?: FlashcardPageRecord[] | null;
  /** The viewing times of earlier visits, each a JSON text. */
  usageAnalytics?: (string | null)[] | null;
  isComplete?: boolean;
  /** In minutes. */
  cumulativeTimeSpent?: number | null;
}

/** A deck of cards, some of which ask a question. */
export class FlashcardActivity {
  readonly activityId: number;
  readonly analyticsId: number;
  readonly activityMetaData: DeckLook;
  readonly flashcardPages: FlashcardPage[];
  readonly usageAnalytics: unknown[];
  readonly isComplete: boolean;
  readonly cumulativeTimeSpent: number;

  constructor(record: FlashcardActivityRecord) {
    this.activityId = record.activityId;
    this.analyticsId = record.analyticsId;
    this.activityMetaData = readRecord(record.activityMetaData);
    this.flashcardPages = readRecords(record.flashcardPages).map((page) => new FlashcardPage(page));
    this.usageAnalytics = readList(record.usageAnalytics)
      .map((text) => parseJson(text))
      .filter(Boolean);
    this.isComplete = record.isComplete === true;
    this.cumulativeTimeSpent = readNumber(record.cumulativeTimeSpent, 0);
  }

  /** A letter for an option: 1 is A, 2 is B. */
  static getOptionsAlphaNumbering(number: number) {
    return String.fromCharCode(64 + number);
  }

  hasQuiz() {
    return this.flashcardPages.some((page) => page.isQuiz());
  }
  hasScore() {
    return this.flashcardPages.some(({ pageMetaData: { questionConfig } }) =>
      Boolean(questionConfig?.getScore() || questionConfig?.getNegativeScore()),
    );
  }
  getAllQuestionResponses() {
    return this.flashcardPages.flatMap(({ pageMetaData }) => pageMetaData.questionResponse ?? []);
  }
  getUnansweredPages(isMandatoryOnly: boolean) {
    return this.flashcardPages.filter(
      (page) => page.isUnanswered() && (!isMandatoryOnly || page.isMandatory()),
    );
  }
  isAllQuestionsAnswered(isMandatoryOnly: boolean) {
    return this.getUnansweredPages(isMandatoryOnly).length === 0;
  }
}
