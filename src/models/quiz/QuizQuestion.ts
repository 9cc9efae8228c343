import { readList, readRecords } from '../../core/lib/readValues';
import { temporaryId } from '../temporaryId';
import { curateAssetsInRichText } from './curateAssetsInRichText';
import { QuizQuestionContentItem } from './QuizQuestionContentItem';

const DifficultyLevels = { EASY: 1, MEDIUM: 2, DIFFICULT: 3 } as const;
const QuestionTypes = { MULTIPLECHOICE: 1 } as const;

type ContentItem = Pick<QuizQuestionContentItem, 'itemText' | 'tr_optionId' | 'tr_isNew'>;

/** The content of a question, read from its stored text. */
export interface QuestionObject {
  question: ContentItem;
  options: ContentItem[];
  correctAnswer: number;
  /** Numbers of the right options, counted from 1. */
  z_correctAnswers: number[];
  instructions?: string;
}

/** One question of a quiz, with its place and weight in it. */
export class QuizQuestion {
  static DifficultyLevels = DifficultyLevels;
  static QuestionTypes = QuestionTypes;
  static curateAssetsInRichText = curateAssetsInRichText;

  questionObject: QuestionObject;
  difficultyLevel: number;
  sectionName: string;
  questionExplanationText: string;
  questionNo: number | undefined;
  isQuestionValid = true;
  questionId: string;
  // The learner's answer, where the question is answered.
  participantAnswerData?: { answers: number[] };
  participantAnswerSaved?: boolean;
  isCorrect?: boolean;

  constructor(
    questionObject: QuestionObject,
    difficultyLevel?: number | null,
    sectionName?: string | null,
    questionExplanationText?: string | null,
    questionNo?: number,
  ) {
    this.questionObject = questionObject;
    this.difficultyLevel = difficultyLevel || DifficultyLevels.MEDIUM;
    this.sectionName = sectionName || 'Section 1';
    this.questionExplanationText = questionExplanationText || '{}';
    this.questionNo = questionNo;
    this.questionId = `q-${temporaryId()}`;
    readRecords(this.options).forEach((option, index) => {
      option.tr_optionId = this.newOptionId(index + 1);
    });
  }

  private get options(): ContentItem[] {
    return readList(this.questionObject?.options);
  }
  private newOptionId(number: number) {
    return `${this.questionId}-o${number}-${Date.now()}`;
  }

  getQuestionId() {
    return this.questionId;
  }
  getQuestionText() {
    return this.questionObject?.question?.itemText ?? '';
  }
  getDifficultyLevel() {
    return this.difficultyLevel;
  }
  getSectionName() {
    return this.sectionName;
  }
  getQuestionExplanationObject() {
    return this.questionExplanationText;
  }
  getCorrectAnswers(): number[] {
    return readList(this.questionObject?.z_correctAnswers);
  }
  doesQuestionHaveMultipleCorrectAnswers() {
    return this.getCorrectAnswers().length > 1;
  }
  isCorrectAnswer(answers: number[]) {
    const correct = this.getCorrectAnswers();
    return answers.length === correct.length && correct.every((number) => answers.includes(number));
  }
  isValid(revalidate?: boolean) {
    if (revalidate === true) this.validate();
    return this.isQuestionValid;
  }
  resetAnswer() {
    this.participantAnswerData = { answers: [] };
    this.participantAnswerSaved = false;
    this.isCorrect = false;
  }

  getOptionCount() {
    return this.options.length;
  }
  getOptionText(index: number) {
    return this.options[index]?.itemText;
  }
  getOptionId(index: number) {
    return this.options[index]?.tr_optionId;
  }
  isOptionNew(index: number) {
    return this.options[index]?.tr_isNew;
  }
  setQuestionText(text: string) {
    this.questionObject.question.itemText = text;
  }
  setOptionText(index: number, text: string) {
    Object.assign(this.options[index], { itemText: text, tr_isNew: false });
  }
  addOption(text: string) {
    const option = new QuizQuestionContentItem({ itemText: text });
    option.tr_optionId = this.newOptionId(this.options.length + 1);
    option.tr_isNew = true;
    this.questionObject.options.push(option);
  }
  removeOption(index: number) {
    this.questionObject.options.splice(index, 1);
  }
  setCorrectAnswer(number: number) {
    this.questionObject.correctAnswer = number;
  }
  setCorrectAnswers(numbers: number[]) {
    this.questionObject.z_correctAnswers = numbers;
    this.questionObject.correctAnswer = numbers[0] ?? 0;
  }
  setDifficultyLevel(level: number) {
    this.difficultyLevel = level;
  }

  /** Returns the problems found. */
  validate(): string[] {
    const problems = this.getQuestionText().trim() ? [] : ['Empty'];
    this.isQuestionValid = problems.length === 0;
    return problems;
  }
}
