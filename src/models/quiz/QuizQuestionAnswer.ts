import { readList } from '../../core/lib/readValues';
import type { MultipleChoiceQuestion } from './MultipleChoiceQuestion';
import { QuizQuestion } from './QuizQuestion';

export interface ParticipantAnswerData {
  /** Option numbers, from 1. */
  answers: number[];
}

interface QuizQuestionAnswerRecord {
  questionObject: MultipleChoiceQuestion;
  difficultyLevel?: number | null;
  sectionName?: string | null;
  questionExplanationText?: string | null;
  isCorrect?: boolean;
  questionNo?: number;
  participantAnswerData?: ParticipantAnswerData | null;
}

/** One question of a quiz with what a learner has answered. */
export class QuizQuestionAnswer extends QuizQuestion {
  override questionObject: MultipleChoiceQuestion;
  override participantAnswerData: ParticipantAnswerData;
  /** The answer counts: it came from the server, or the learner has submitted it. */
  override participantAnswerSaved: boolean;
  participantAnswer: number | undefined;

  constructor(record: QuizQuestionAnswerRecord) {
    const { questionObject, difficultyLevel, sectionName, questionExplanationText } = record;
    super(questionObject, difficultyLevel, sectionName, questionExplanationText, record.questionNo);
    this.questionObject = questionObject;
    this.isCorrect = record.isCorrect;
    this.participantAnswerData = { answers: [], ...record.participantAnswerData };
    this.participantAnswerSaved = this.isAnswered();
  }

  getParticipantAnswer() {
    return this.participantAnswer;
  }
  setParticipantAnswer(optionNumber: number) {
    this.participantAnswer = optionNumber;
  }
  getParticipantAnswerData() {
    return this.participantAnswerData;
  }
  getParticipantAnswers(): number[] {
    return readList(this.participantAnswerData.answers);
  }
  setParticipantAnswers(optionNumbers: number[]) {
    this.participantAnswerData.answers = optionNumbers;
  }

  /** Whether the answer is right. `evaluate` checks it now; otherwise the last result counts. */
  isRight(evaluate = false): boolean {
    return evaluate ? this.isCorrectAnswer(this.getParticipantAnswers()) : this.isCorrect === true;
  }
  setCorrect(isCorrect: boolean) {
    this.isCorrect = isCorrect;
    return isCorrect;
  }
  isAnswered() {
    return this.getParticipantAnswers().length > 0;
  }
  isAnswerSaved() {
    return this.participantAnswerSaved;
  }
  checkIfParticipantAnswered(optionNumber: number) {
    return this.getParticipantAnswers().includes(optionNumber);
  }
  getQuestionNo() {
    return this.questionNo;
  }
}
