import type { ServerRecord } from '../ServerRecord';
import { QuizQuestionContentItem } from './QuizQuestionContentItem';

/** What every kind of question has. */
export class AbstractQuizQuestion {
  instructions: string;
  question: QuizQuestionContentItem;

  constructor(record?: ServerRecord<AbstractQuizQuestion> | null) {
    this.instructions = record?.instructions || '';
    this.question = record?.question || new QuizQuestionContentItem();
  }

  getInstructions() {
    return this.instructions;
  }
  /** The class name in stored questions. */
  getConstructor() {
    return 'AbstractQuizQuestion';
  }
}
