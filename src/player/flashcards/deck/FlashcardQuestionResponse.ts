import { parseJson } from '../../../core/lib/parseJson';
import { readList, readNumber } from '../../../core/lib/readValues';
import type { FlashcardAnswer } from './FlashcardQuestion';

const ANSWER_STATE = { OPEN: 1, ANSWERED: 2, TIMED_OUT: 3 } as const;

interface Attempt {
  answerState: number;
  isCorrect: boolean;
  score: number;
  /** In milliseconds. */
  timeSpent: number;
  /** JSON text of the answer; empty if there is none. */
  answer: string;
}

export interface FlashcardQuestionResponseRecord extends Partial<Attempt> {
  pastAttemptsCount?: number;
  pastAttempts?: Attempt[] | null;
}

/**
 * The learner's answer to a question. It is sent to the server as JSON, so keep the fields and their order.
 */
export class FlashcardQuestionResponse implements Attempt {
  static ANSWER_STATE = ANSWER_STATE;

  answerState: number;
  isCorrect: boolean;
  score: number;
  timeSpent: number;
  answer: string;
  pastAttemptsCount: number;
  pastAttempts: Attempt[];

  constructor(record?: FlashcardQuestionResponseRecord | null) {
    this.answerState = readNumber(record?.answerState, 0) || ANSWER_STATE.OPEN;
    this.isCorrect = record?.isCorrect || false;
    this.score = readNumber(record?.score, 0);
    this.timeSpent = readNumber(record?.timeSpent, 0);
    this.answer = record?.answer || '';
    this.pastAttemptsCount = readNumber(record?.pastAttemptsCount, 0);
    this.pastAttempts = readList(record?.pastAttempts);
  }

  markAsAnswered(answer: FlashcardAnswer | string, isCorrect: boolean) {
    this.answerState = ANSWER_STATE.ANSWERED;
    this.answer = typeof answer === 'string' ? answer : JSON.stringify(answer);
    this.isCorrect = isCorrect;
  }
  markAsTimedOut() {
    this.answerState = ANSWER_STATE.TIMED_OUT;
    this.isCorrect = false;
  }
  markAsUnansweredOnSubmitFailure() {
    this.answerState = ANSWER_STATE.OPEN;
  }
  setScore(score: number) {
    this.score = score;
  }
  getScore() {
    return this.score;
  }
  setTimeSpent(milliseconds: number) {
    this.timeSpent = milliseconds || 0;
  }

  /** Also true if the time ran out. */
  isAnswered() {
    return this.answerState !== ANSWER_STATE.OPEN;
  }
  isTimedOut() {
    return this.answerState === ANSWER_STATE.TIMED_OUT;
  }
  getAnswer(): FlashcardAnswer {
    if (!this.answer) return [];
    const answer = parseJson(this.answer);
    return Array.isArray(answer) ? answer : [this.answer];
  }

  performReattempt() {
    const { answerState, isCorrect, score, timeSpent, answer } = this;
    this.pastAttempts.push({ answerState, isCorrect, score, timeSpent, answer });
    this.pastAttemptsCount++;
    this.answerState = ANSWER_STATE.OPEN;
    this.isCorrect = false;
    this.score = 0;
    this.timeSpent = 0;
    this.answer = '';
  }
}
