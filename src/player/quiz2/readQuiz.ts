import { readList, readNumber, readRecords } from '../../core/lib/readValues';
import type { AnswerSaveRecord, QuestionRecord, QuizData, ResultRecord } from './records';

// Servers may send option numbers as texts. Choices are compared with them, so they must be numbers.
const readOptions = <Option extends { optionNumber: number }>(
  options: Option[] | null | undefined,
): Option[] => readRecords(options).map((one) => ({ ...one, optionNumber: readNumber(one.optionNumber, 0) }));

function readQuestion(question: QuestionRecord): QuestionRecord {
  const chosen = readList(question.chosenAnswerIdsByLearner).map((number) => readNumber(number, 0));
  return {
    ...question,
    type: readNumber(question.type, 0),
    answers: readOptions(question.answers),
    chosenAnswerIdsByLearner: chosen.length > 0 ? chosen : null,
  };
}

export function readQuizData(data: QuizData): QuizData {
  const { settings } = data;
  return {
    ...data,
    settings: settings && {
      ...settings,
      revealQuestionType: readNumber(settings.revealQuestionType, 0),
      timeLimitMinutes: readNumber(settings.timeLimitMinutes, 0),
    },
    sections: readRecords(data.sections).map((section) => ({
      ...section,
      questions: readRecords(section.questions).map(readQuestion),
    })),
    remainTimeInSeconds: readNumber(data.remainTimeInSeconds, 0),
  };
}

export const readResultRecord = (result: ResultRecord): ResultRecord => ({
  ...result,
  summaryResult: readRecords(result.summaryResult),
  quizData: result.quizData && readQuizData(result.quizData),
});

export const readSavedAnswer = (saved: AnswerSaveRecord): AnswerSaveRecord => ({
  ...saved,
  questionConcept: saved.questionConcept && {
    ...saved.questionConcept,
    answers: readOptions(saved.questionConcept.answers),
  },
});
