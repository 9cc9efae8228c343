import { parseJson } from '../../../core/lib/parseJson';
import { readList, readNumber } from '../../../core/lib/readValues';
import type { FlashcardPageItem } from './FlashcardPageItem';

/** A match as it is stored in a saved answer. */
export type MatchPair = [destination: FlashcardPageItem & { order: number }, source: FlashcardPageItem];
/** The keys of the chosen options, or one pair for each source. */
export type FlashcardAnswer = string[] | MatchPair[];

export interface FlashcardQuestionRecord {
  isMandatory?: boolean | null;
  correctOption?: string | null;
  score?: number | null;
  negativeScore?: number | null;
  isTimed?: boolean | null;
  duration?: number | null;
  type?: number | null;
  explanation?: string | null;
  reattemptCount?: number | null;
}

const Types = { SINGLE_CHOICE: 1, MULTI_CHOICE: 2, MATCH_OPTIONS: 3 } as const;
const ALERT_TYPES = {
  TIMED_QUIZ: 1,
  CORRECT_ANSWER: 2,
  WRONG_ANSWER: 3,
  TIMED_OUT: 4,
  REATTEMPT_QUIZ: 5,
} as const;
export type FlashcardAlertType = (typeof ALERT_TYPES)[keyof typeof ALERT_TYPES];

/** Editors may store an empty text as tags with nothing in them. */
function hasVisibleText(html: string) {
  const text = html.replace(/<.*?>/g, '');
  return text.trim() !== '' && text !== '\u200B' && text.toLowerCase() !== '&nbsp;';
}

function readCorrectOptions(type: number, correctOption: string): string[] {
  if (type === Types.MATCH_OPTIONS) return [];
  if (type === Types.MULTI_CHOICE) return readList(parseJson(correctOption));
  return [correctOption];
}

/** The question on a card. It also checks the answers. */
export class FlashcardQuestion {
  static Types = Types;
  static ALERT_TYPES = ALERT_TYPES;

  readonly isMandatory: boolean;
  readonly score: number;
  /** The points for a wrong answer; below 0 if they are deducted. */
  readonly negativeScore: number;
  /** In seconds; 0 for no time limit. */
  readonly duration: number;
  readonly type: number;
  readonly explanation: string;
  /** How many more attempts the learner has after a wrong answer. */
  readonly reattemptCount: number;
  private readonly correctOptions: string[];

  constructor(given?: FlashcardQuestionRecord | null) {
    const record = given ?? {};
    this.isMandatory = record.isMandatory === undefined || Boolean(record.isMandatory);
    this.score = readNumber(record.score, 0);
    this.negativeScore = readNumber(record.negativeScore, 0);
    this.duration = readNumber(record.duration, 0);
    this.type = readNumber(record.type, 0) || Types.SINGLE_CHOICE;
    this.explanation = record.explanation && hasVisibleText(record.explanation) ? record.explanation : '';
    this.reattemptCount = readNumber(record.reattemptCount, 0);
    this.correctOptions = readCorrectOptions(this.type, record.correctOption || '');
  }

  getIsMandatory() {
    return this.isMandatory;
  }
  getCorrectOption() {
    return this.correctOptions;
  }
  getDuration() {
    return this.duration;
  }
  getScore() {
    return this.score;
  }
  getNegativeScore() {
    return this.negativeScore;
  }
  getIsMultiChoice() {
    return this.type === Types.MULTI_CHOICE;
  }
  getIsMatchOptions() {
    return this.type === Types.MATCH_OPTIONS;
  }
  getExplanation() {
    return this.explanation;
  }
  hasExplanation() {
    return this.explanation !== '';
  }

  isCorrect(answer: FlashcardAnswer): boolean {
    if (this.getIsMatchOptions()) {
      return (answer as MatchPair[]).every(
        ([destination, source]) =>
          source !== undefined && destination.itemContent?.group === source.itemContent?.group,
      );
    }
    const chosen = answer as string[];
    return (
      chosen.length === this.correctOptions.length &&
      this.correctOptions.every((option) => chosen.includes(option))
    );
  }
  computeScore(answer: FlashcardAnswer): number {
    return this.isCorrect(answer) ? this.score : this.negativeScore;
  }
}
