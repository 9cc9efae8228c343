import { expect, it } from 'vitest';
import { FlashcardActivity } from './FlashcardActivity';
import { FlashcardPage } from './FlashcardPage';
import { FlashcardQuestion } from './FlashcardQuestion';

const { SINGLE_CHOICE, MULTI_CHOICE, MATCH_OPTIONS } = FlashcardQuestion.Types;
const item = (pageItemId: number, group: string, matchEntityType: 'source' | 'target') => ({
  pageItemId,
  itemContent: { group, matchEntityType },
});

it.each([
  ['the right option', SINGLE_CHOICE, 'b', ['b'], true],
  ['one too many', SINGLE_CHOICE, 'b', ['b', 'a'], false],
  ['all right options in any order', MULTI_CHOICE, '["a","c"]', ['c', 'a'], true],
  ['some of the right options', MULTI_CHOICE, '["a","c"]', ['a'], false],
  ['two of a kind', MATCH_OPTIONS, '', [[item(3, 'x', 'target'), item(1, 'x', 'source')]], true],
  [
    'two that do not belong together',
    MATCH_OPTIONS,
    '',
    [[item(4, 'y', 'target'), item(1, 'x', 'source')]],
    false,
  ],
])('checks an answer with %s', (_, type, correctOption, answer, isCorrect) => {
  const question = new FlashcardQuestion({ type, correctOption, score: 5, negativeScore: -2 });
  expect(question.isCorrect(answer as string[])).toBe(isCorrect);
  expect(question.computeScore(answer as string[])).toBe(isCorrect ? 5 : -2);
});

it.each([
  ['<p>Why</p>', true],
  ['<p> </p>', false],
  ['<p>&nbsp;</p>', false],
  ['<p>\u200B</p>', false],
])('decides whether %j is an explanation: %s', (explanation, isOne) => {
  expect(new FlashcardQuestion({ explanation }).hasExplanation()).toBe(isOne);
});

it('reads null as empty, and numbers that come as text', () => {
  const questionConfig = { type: '2', correctOption: '["a"]', score: '5', negativeScore: null };
  const deck = new FlashcardActivity({
    activityId: 1,
    analyticsId: 1,
    flashcardPages: [
      { pageMetaData: null, pageItems: null },
      { pageMetaData: { isQuizTemplate: true, questionConfig, questionResponse: { answerState: '1' } } },
      { pageMetaData: { isQuizTemplate: true, questionConfig: null, questionResponse: null } },
    ] as any,
  });
  const [, { pageMetaData }] = deck.flashcardPages;
  expect(deck.getUnansweredPages(false)).toHaveLength(2);
  expect(pageMetaData.questionConfig?.getIsMultiChoice()).toBe(true);
  expect(pageMetaData.questionConfig?.computeScore(['a'])).toBe(5);
});

const matchPage = () =>
  new FlashcardPage({
    pageMetaData: { isQuizTemplate: true, questionConfig: { type: MATCH_OPTIONS } },
    // The destinations are in a different order from their sources.
    pageItems: [
      item(1, 'x', 'source'),
      item(2, 'y', 'source'),
      item(3, 'y', 'target'),
      item(4, 'x', 'target'),
      item(5, 'z', 'target'),
    ],
  });

it('tells which pairs are right, and where the learner saw the right destinations', () => {
  const page = matchPage();
  const [x, y] = page.getMatchSourceItems();
  const [toY, toX, toNone] = page.pageItems.slice(2);
  page.pageMetaData.questionResponse!.markAsAnswered(
    [
      [{ ...toX, order: 2 } as any, x],
      [{ ...toNone, order: 0 } as any, y],
    ],
    false,
  );
  const shown = page.getMatchDestinationItems();
  expect(shown).toEqual([toNone, toX, toY]);
  expect(page.getResultOfMatchItemsBasedOnSourceItems([x, y], shown)).toEqual([
    { isCorrect: true, destinationIndexOnShuffledItem: 1 },
    { isCorrect: false, destinationIndexOnShuffledItem: 2 },
  ]);
  expect(page.pageMetaData.getDestinationIndexForAnswered(toNone.pageItemId)).toBe(1);
});

it('opens a deck even if an earlier visit’s record can’t be read', () => {
  const usageAnalytics = ['', null, '{"broken', '[5,0]'];
  expect(new FlashcardActivity({ activityId: 1, analyticsId: 1, usageAnalytics }).usageAnalytics).toEqual([
    [5, 0],
  ]);
});

it('keeps the earlier attempts at a question', () => {
  const { questionResponse: response } = matchPage().pageMetaData;
  response!.markAsAnswered(['a'], false);
  response!.setScore(-1);
  response!.performReattempt();
  expect(JSON.parse(JSON.stringify(response))).toEqual({
    answerState: 1,
    isCorrect: false,
    score: 0,
    timeSpent: 0,
    answer: '',
    pastAttemptsCount: 1,
    pastAttempts: [{ answerState: 2, isCorrect: false, score: -1, timeSpent: 0, answer: '["a"]' }],
  });
});
