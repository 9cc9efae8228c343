import { expect, it } from 'vitest';
import { processorTime } from '../../../test/processorTime';
import { session } from '../../core/session/session';
import { MultipleChoiceQuestion } from './MultipleChoiceQuestion';
import { type QuestionObject, QuizQuestion } from './QuizQuestion';
import { QuizQuestionAnswer } from './QuizQuestionAnswer';
import { QuizSettings } from './QuizSettings';

it.each([
  [-1, [true, true, true]],
  [2, [true, true, false]],
  [0, [false, false, false]],
])('knows when the attempts are used up, with %i reattempts allowed', (reattemptsAllowed, allowed) => {
  const settings = new QuizSettings({ reattemptsAllowed });
  expect([0, 1, 2].map((used) => settings.isReattemptAllowed(used))).toEqual(allowed);
});

it.each([
  ['60', 60],
  [0, ''],
  // A pass mark that isn't a number is kept: without any mark, everybody would pass.
  ['60%', '60%'],
])('reads the pass mark %j', (passCriteria, mark) => {
  expect(new QuizSettings({ passCriteria } as object).passCriteria).toBe(mark);
});

it('reads the marking scheme, penalties always taking points away', () => {
  const markingScheme = [1, -1].map((negativePoints, index) => ({
    difficultyLevelId: index,
    negativePoints,
  }));
  const settings = new QuizSettings({ markingScheme, questionCount: 5, allowedDuration: 0 });
  expect(settings.markingScheme.map(({ negativePoints }) => negativePoints)).toEqual([-1, -1]);
  expect([settings.getNumberOfQuestionsToLaunch(10), settings.getAllowedDuration()]).toEqual([5, -1]);
  const own = new QuizSettings();
  expect(own.markingScheme.map(({ positivePoints }) => positivePoints)).toEqual([1, 2, 3]);
  expect(own.getMarkingSchemeForDifficultyLevel(3)?.difficultyLevelName).toBe('Difficult');
});

const question = (z_correctAnswers: number[]) =>
  new QuizQuestion({
    question: { itemText: 'Which?' },
    options: [{ itemText: 'A' }, { itemText: 'B' }],
    correctAnswer: 0,
    z_correctAnswers,
  } as QuestionObject);

it.each([
  [[2, 1], true],
  [[1], false],
  [[1, 1], false],
  [[1, 2, 3], false],
])('the answer %j to a question with two right options is right: %s', (answers, isRight) => {
  expect(question([1, 2]).isCorrectAnswer(answers)).toBe(isRight);
});

it('keeps ids apart and its right answers in step while it is edited', () => {
  const [one, other] = [question([1]), question([1])];
  expect(one.getQuestionId()).not.toBe(other.getQuestionId());
  one.addOption('C');
  expect(new Set([0, 1, 2].map((index) => one.getOptionId(index))).size).toBe(3);
  one.setOptionText(2, 'D');
  expect([one.getOptionText(2), one.isOptionNew(2)]).toEqual(['D', false]);
  one.setCorrectAnswers([3, 1]);
  expect(one.questionObject.correctAnswer).toBe(3);
  one.setQuestionText(' ');
  expect([one.isValid(), one.isValid(true), one.validate()]).toEqual([true, false, ['Empty']]);
});

it.each([
  [
    `<p><img alt="x" src = 'images/a.png'></p>`,
    `<p><img alt="x" src="https://api.test/api/account/getFile/aW1hZ2VzL2EucG5n"></p>`,
  ],
  ['<img src="https://cdn.test/a.png">', undefined],
  ['<img data-src="a.png" src="data:image/png;base64,AA">', undefined],
  ['<a src="a.png">', undefined],
])('loads the pictures of %s', (html, curated = html) => {
  session.setApiUrl({ apiUrl: 'https://api.test/' });
  expect(QuizQuestion.curateAssetsInRichText(html)).toBe(curated);
});

it('is done at once with a long text of pictures that never end', () => {
  const html = '<img src="a.png" '.repeat(30_000);
  const since = processorTime();
  expect(QuizQuestion.curateAssetsInRichText(html)).toBe(html);
  expect(processorTime() - since).toBeLessThan(1000);
});

const answered = (right: number[], answers?: number[]) =>
  new QuizQuestionAnswer({
    questionObject: new MultipleChoiceQuestion({ z_correctAnswers: right }),
    participantAnswerData: answers && { answers },
  });

it('judges a whole answer anew only when asked, and an option by itself', () => {
  const question = answered([2, 4], [4, 2]);
  expect([question.isRight(), question.isRight(true), question.isAnswerSaved()]).toEqual([false, true, true]);
  question.setParticipantAnswers([2, 4, 1]);
  expect([question.isRight(true), question.questionObject.isCorrectAnswer(4)]).toEqual([false, true]);
  question.resetAnswer();
  expect([question.isAnswered(), question.isAnswerSaved()]).toEqual([false, false]);
  expect(answered([1]).isAnswerSaved()).toBe(false);
});

it.each([
  [{ correctAnswer: 3, z_correctAnswers: [0] }, [3]],
  [{ correctAnswer: 3, z_correctAnswers: [2, 4] }, [2, 4]],
  [{}, [0]],
])('finds the right options of %j', (record, expected) => {
  const read = new MultipleChoiceQuestion(record);
  read.curateData();
  expect(read.getCorrectAnswers()).toEqual(expected);
});
