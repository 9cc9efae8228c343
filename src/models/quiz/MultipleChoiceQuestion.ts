import type { ServerRecord } from '../ServerRecord';
import { AbstractQuizQuestion } from './AbstractQuizQuestion';
import type { QuizQuestionContentItem } from './QuizQuestionContentItem';

/** A question with options, which are numbered from 1. The letters A, B, C stand for 1, 2, 3. */
export class MultipleChoiceQuestion extends AbstractQuizQuestion {
  options: QuizQuestionContentItem[];
  /** The first right option, 0 for none. Answers are checked against `z_correctAnswers`. */
  correctAnswer: number;
  z_correctAnswers: number[];

  constructor(record?: ServerRecord<MultipleChoiceQuestion> | null) {
    super(record);
    this.options = record?.options || [];
    this.correctAnswer = record?.correctAnswer || 0;
    this.z_correctAnswers = record?.z_correctAnswers || [this.correctAnswer];
  }

  override getConstructor() {
    return 'MultipleChoiceQuestion';
  }

  validateQuestion(): boolean {
    const texts = this.options.map(({ itemText }) => itemText);
    return Boolean(this.question.itemText) && texts.every(Boolean) && new Set(texts).size === texts.length;
  }

  /** Older questions name their right option only in `correctAnswer`. */
  curateData() {
    const [first, ...others] = this.z_correctAnswers ?? [0];
    if (first === 0 && others.length === 0) this.z_correctAnswers = [this.correctAnswer];
  }

  isCorrectAnswer(optionNumber: number): boolean {
    return this.z_correctAnswers.includes(optionNumber);
  }
  setCorrectAnswers(optionNumbers: number[]) {
    this.z_correctAnswers = optionNumbers;
  }
  getCorrectAnswers() {
    return this.z_correctAnswers;
  }
}
