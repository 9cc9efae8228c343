import { parseJson } from '../../core/lib/parseJson';
import { readNumber } from '../../core/lib/readValues';
import { MultipleChoiceQuestion } from '../../models/quiz/MultipleChoiceQuestion';

interface QuestionRecord {
  questionId?: number;
  /** JSON text of the question, or the question itself. */
  questionObject?: string | MultipleChoiceQuestion | null;
  /** In milliseconds from the start. */
  timeToProjectQuestion?: number;
}

export interface SavedQuestion {
  questionId?: number;
  /** A `QuestionRecord` without its id, as JSON text. */
  questionObject: string;
}

/** A question for which a video stops at a certain time. */
export class VideoInteractiveQuestion {
  isNewQuestion: boolean;
  questionId: number;
  questionObject: MultipleChoiceQuestion;
  /** In milliseconds from the start. */
  timeToProjectQuestion: number;

  constructor(record: QuestionRecord = {}) {
    this.isNewQuestion = !(Number(record.questionId) > 0);
    this.questionId = readNumber(record.questionId, 0) || Date.now();
    this.questionObject = this.parseQuestionObject(record.questionObject);
    this.timeToProjectQuestion = readNumber(record.timeToProjectQuestion, 0);
  }

  static deserializeFromSavedData({ questionId, questionObject }: SavedQuestion) {
    return new VideoInteractiveQuestion({ ...parseJson<QuestionRecord>(questionObject), questionId });
  }

  parseQuestionObject(value: QuestionRecord['questionObject']): MultipleChoiceQuestion {
    if (value && typeof value !== 'string') return value;
    const question = new MultipleChoiceQuestion(parseJson(value));
    question.curateData();
    return question;
  }
  serializeForDataSave(): string {
    const { questionObject, timeToProjectQuestion } = this;
    return JSON.stringify({ questionObject: JSON.stringify(questionObject), timeToProjectQuestion });
  }
  cloneQuestionObject() {
    return this.parseQuestionObject(JSON.stringify(this.questionObject));
  }

  isNew() {
    return this.isNewQuestion;
  }
  setQuestionId(questionId: number) {
    this.questionId = questionId;
    this.isNewQuestion = questionId <= 0;
  }
  setQuestionObject(question: MultipleChoiceQuestion) {
    this.questionObject = question;
  }
  setProjectionTime(milliseconds: number) {
    this.timeToProjectQuestion = milliseconds;
  }

  /** What the question's author still has to fill in; "" if nothing is missing. */
  isQuestionValidPopupValue() {
    const { question, options, correctAnswer } = this.questionObject;
    if (!question.itemText) return 'Fill Question';
    if (options.some(({ itemText }) => !itemText)) return 'Fill Option';
    return correctAnswer > options.length ? 'Select Correct Answer' : '';
  }
}
