import { expect, it } from 'vitest';
import { readResult, titleOf } from './resultRules';

const main = { isMainScoreRate: true };
const hidden = { settings: { doNotPublishResults: true }, sections: [] };

it.each([
  { result: { summaryResult: [{}, { ...main, isPassed: 'True' }] }, title: 'You passed!' },
  { result: { summaryResult: [{ ...main, isPassed: false }] }, title: 'Not passed this time', isFail: true },
  { result: { summaryResult: [main] }, title: 'Congratulations!' },
  { result: { summaryResult: [{ isPassed: true }] }, title: 'Thank you for taking the quiz' },
  {
    result: { summaryResult: [{ ...main, isPassed: false }], quizData: hidden },
    title: 'Thank you for taking the quiz',
    isFail: true,
  },
])('says "$title"', ({ result, title, isFail = false }) => {
  const read = readResult(result);
  expect(titleOf(read)).toBe(title);
  expect(read.isFail).toBe(isFail);
});
