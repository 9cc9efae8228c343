import { expect, it } from 'vitest';
import { MultipleChoiceQuestion } from '../../../models/quiz/MultipleChoiceQuestion';
import { QuizQuestionAnswer } from '../../../models/quiz/QuizQuestionAnswer';
import { QuizSettings, type QuizSettingsRecord } from '../../../models/quiz/QuizSettings';
import { hasPassed, QuizParticipantAnswerSummary, scorePercentage } from '../QuizParticipantAnswerSummary';
import { canReview, isReattemptOffered, reattemptTitle } from './resultRules';
import { scoreSections } from './scoreSections';

type Outcome = 'right' | 'wrong' | 'open';
const question = (difficultyLevel: number, outcome: Outcome, sectionName?: string) =>
  new QuizQuestionAnswer({
    questionObject: new MultipleChoiceQuestion({ correctAnswer: 1 }),
    difficultyLevel,
    sectionName,
    isCorrect: outcome === 'right',
    participantAnswerData: outcome === 'open' ? null : { answers: [1] },
  });
const many = (count: number, outcome: Outcome) => Array.from({ length: count }, () => question(1, outcome));
/** A marking scheme with the same points for all three levels. */
const scheme = (positivePoints: number, negativePoints = 0) => ({
  markingScheme: [1, 2, 3].map((difficultyLevelId) => ({
    difficultyLevelId,
    positivePoints,
    negativePoints,
  })),
});

it.each<
  [string, QuizQuestionAnswer[], QuizSettingsRecord, [score: number, total: number, percentage: number]]
>([
  ['by difficulty', [question(1, 'right'), question(2, 'wrong'), question(2, 'open')], {}, [1, 5, 20]],
  ['with points taken away', [question(2, 'wrong'), question(2, 'open')], scheme(5, 1), [-1, 10, -10]],
  ['without a minus at nothing', [question(2, 'open')], scheme(1, 1), [0, 1, 0]],
  ['cut, not rounded up by a hair', [...many(29, 'right'), ...many(171, 'wrong')], {}, [29, 200, 14]],
])('counts a score %s', (_, questions, settings, expected) => {
  const summary = new QuizParticipantAnswerSummary(questions, new QuizSettings(settings));
  const figures = [summary.getParticipantScore(), summary.getTotalScore(), scorePercentage(summary)];
  expect(figures).toEqual(expected);
});

it.each<[QuizSettingsRecord, boolean]>([
  [{}, true],
  [{ passCriteria: 50 }, true],
  [{ passCriteria: 51 }, false],
  [{ passCriteria: 1, ...scheme(0) }, false],
])('one of two answers right, settings %j: passed %s', (settings, expected) => {
  expect(hasPassed([question(1, 'right'), question(1, 'wrong')], new QuizSettings(settings))).toBe(expected);
});

it('breaks the score up by section, numbered ones first', () => {
  const questions = [
    question(3, 'right', 'Wind'),
    question(1, 'open', '10'),
    question(1, 'right', 'Wind'),
    question(2, 'wrong', '2'),
  ];
  const sections = scoreSections(questions, new QuizSettings());
  expect(
    sections.map(({ name, levels }) => [name, levels.map(({ text, score }) => `${text} ${score}`)]),
  ).toEqual([
    ['2', ['Medium 0']],
    ['10', ['Easy 0']],
    ['Wind', ['Easy 1', 'Difficult 3']],
  ]);
});

const passed = { hasUserPassed: true };
const beatScore = { isReattemptToBeatScore: true };
it.each<[QuizSettingsRecord, object, string | null, [hidden: boolean, revealed: boolean]]>([
  [{ reattemptsAllowed: 0 }, {}, null, [false, true]],
  [{ reattemptsAllowed: 2 }, { attemptCount: 1 }, 'Try again (1 attempt left)', [false, false]],
  [
    { reattemptsAllowed: 2, isRevealCorrectnessOfOption: true },
    {},
    'Try again (2 attempts left)',
    [true, true],
  ],
  [{ reattemptsAllowed: -1 }, passed, null, [false, true]],
  [{ reattemptsAllowed: -1, ...beatScore }, passed, 'Beat your score', [false, false]],
  [{ reattemptsAllowed: 2, ...beatScore }, passed, 'Beat your score (2 attempts left)', [false, false]],
  [{ reattemptsAllowed: -1, ...beatScore }, { ...passed, hasFullMarks: true }, null, [false, true]],
])('settings %j after %j: another attempt %j, review %j', (settings, outcome, title, review) => {
  const quizSettings = new QuizSettings(settings);
  const result = { quizSettings, attemptCount: 0, hasUserPassed: false, hasFullMarks: false, ...outcome };
  expect(isReattemptOffered(result) ? reattemptTitle(result) : null).toBe(title);
  expect([false, true].map((isRevealed) => canReview(result, isRevealed))).toEqual(review);
});
