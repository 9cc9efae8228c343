import { QuestionType } from '../quizTypes';
import type { AnswerSaveRecord, QuestionRecord, SectionRecord } from '../records';

type Questions = readonly QuestionRecord[];
type Sections = SectionRecord[];

/** The questions of all sections in one list. Each one knows its section. */
export const getAllQuestionsFromSections = (sections: Sections | null | undefined): QuestionRecord[] =>
  (sections ?? []).flatMap(({ questions, ...sectionInfo }) =>
    (questions ?? []).map((question) => ({ ...question, sectionInfo: { ...sectionInfo } })),
  );

export const isAnswered = ({ chosenAnswerIdsByLearner }: QuestionRecord) =>
  Boolean(chosenAnswerIdsByLearner?.length);

export const getUnAnsweredQuestionsCount = (questions: Questions): number =>
  questions.filter((question) => !isAnswered(question)).length;

/** Replaces a question by `pending`, which has the learner's newest choice, even if that is empty. */
export const withPendingChoice = (questions: Questions, pending: QuestionRecord | null): Questions =>
  questions.map((one) => (one.questionId === pending?.questionId ? pending : one));

export function isAllQuestionAnswered(
  questions: Questions | null | undefined,
  pending: QuestionRecord | null,
): boolean {
  return Boolean(questions) && getUnAnsweredQuestionsCount(withPendingChoice(questions!, pending)) === 0;
}

/** Falls back to the first question if the id is unknown. */
export function getActiveSectionByQuestionId(questions: Questions, questionId: string) {
  const questionIndex = Math.max(
    0,
    questions.findIndex((one) => one.questionId === questionId),
  );
  const question: QuestionRecord | undefined = questions[questionIndex];
  return { sectionInfo: question?.sectionInfo, questionIndex, questionId: question?.questionId ?? null };
}

export const getSectionIndexBySectionId = (sections: Sections, sectionId: string | undefined): number =>
  sections.findIndex((one) => one.sectionId === sectionId);

export const isLastQuestion = (questions: Questions, position: number): boolean =>
  questions.length === position + 1;

export function getUpdatedSectionWithSelectedQuestion(
  sections: Sections,
  question: QuestionRecord,
): Sections {
  const isReplaced = ({ questionId }: QuestionRecord) => questionId === question.questionId;
  // Several sections may have no id.
  const section = sections.find(
    (one) => one.sectionId === question.sectionInfo?.sectionId && one.questions.some(isReplaced),
  );
  if (!section) return sections;
  const replaced = section.questions.find(isReplaced);
  const questions = section.questions.map((one) => (one === replaced ? { ...question } : one));
  return sections.map((one) => (one === section ? { ...section, questions } : one));
}

/** Adds what a save has revealed about its question. */
export function getUpdatedSectionsWithAnswers(
  sections: Sections,
  question: QuestionRecord,
  { questionConcept }: AnswerSaveRecord,
): Sections {
  const revealed = new Map((questionConcept?.answers ?? []).map((answer) => [answer.optionNumber, answer]));
  return getUpdatedSectionWithSelectedQuestion(sections, {
    ...question,
    answers: question.answers.map((answer) => ({ ...answer, ...revealed.get(answer.optionNumber) })),
    answerExplanation: questionConcept?.answerExplanation ?? null,
  });
}

/** The choice after a tap on an option; null when none is left. */
export function getUpdatedSelectedAnswerIds(
  chosen: readonly number[] | null | undefined,
  optionNumber: number,
  type: number,
): number[] | null {
  const before = [...(chosen ?? [])];
  let after = before;
  if (before.includes(optionNumber)) after = before.filter((one) => one !== optionNumber);
  else if (type === QuestionType.SingleSelection) after = [optionNumber];
  else if (type === QuestionType.MultipleSelection) after = [...before, optionNumber];
  return after.length > 0 ? after : null;
}

export const isSameChoice = (one: QuestionRecord, other: QuestionRecord): boolean =>
  one.questionId === other.questionId &&
  String(one.chosenAnswerIdsByLearner ?? '') === String(other.chosenAnswerIdsByLearner ?? '');

/** The server has said which options are right. */
export const isJudged = ({ answers }: QuestionRecord): boolean =>
  answers.some(({ isCorrect }) => typeof isCorrect === 'boolean');

/** The learner has chosen the right options, in whatever order. */
export function isAnsweredRight({ answers, chosenAnswerIdsByLearner }: QuestionRecord): boolean {
  const right = answers.filter(({ isCorrect }) => isCorrect).map(({ optionNumber }) => optionNumber);
  const chosen = chosenAnswerIdsByLearner ?? [];
  return right.length === chosen.length && right.every((number) => chosen.includes(number));
}
