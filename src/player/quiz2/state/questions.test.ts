import { expect, it } from 'vitest';
import { testQuiz } from '../testQuiz';
import {
  getAllQuestionsFromSections,
  getUpdatedSectionWithSelectedQuestion,
  getUpdatedSelectedAnswerIds,
  isAllQuestionAnswered,
  isAnsweredRight,
} from './questions';

it.each([
  { type: 1, taps: [2, 3, 3], choices: [[2], [3], null] },
  { type: 2, taps: [3, 1, 3], choices: [[3], [3, 1], [1]] },
  { type: 3, taps: [1], choices: [null] },
])('keeps the choice of a question of type $type', ({ type, taps, choices }) => {
  let chosen: number[] | null = null;
  expect(taps.map((tap) => (chosen = getUpdatedSelectedAnswerIds(chosen, tap, type)))).toEqual(choices);
});

it('counts a question with a pending choice as answered, and as unanswered if that is empty', () => {
  const [first, ...others] = getAllQuestionsFromSections(testQuiz().sections);
  const questions = [first, ...others.map((one) => ({ ...one, chosenAnswerIdsByLearner: [1] }))];
  expect(isAllQuestionAnswered(questions, { ...first, chosenAnswerIdsByLearner: [2] })).toBe(true);
  expect(isAllQuestionAnswered(questions, first)).toBe(false);
  expect(isAllQuestionAnswered(questions, questions[1])).toBe(false);
});

it('keeps a choice in its own section, even if no section has an id', () => {
  const sections = testQuiz().sections.map((one) => ({ ...one, sectionId: '' }));
  const last = { ...getAllQuestionsFromSections(sections)[2], chosenAnswerIdsByLearner: [2] };
  const questions = getAllQuestionsFromSections(getUpdatedSectionWithSelectedQuestion(sections, last));
  expect(questions.map((one) => one.chosenAnswerIdsByLearner)).toEqual([null, null, [2]]);
});

it('compares answers without their order', () => {
  const [question] = getAllQuestionsFromSections(testQuiz().sections);
  const answers = [1, 2, 3].map((optionNumber) => ({
    optionNumber,
    text: '',
    isCorrect: optionNumber !== 2,
  }));
  expect(isAnsweredRight({ ...question, answers, chosenAnswerIdsByLearner: [3, 1] })).toBe(true);
  expect(isAnsweredRight({ ...question, answers, chosenAnswerIdsByLearner: [1] })).toBe(false);
});
