import { expect, it } from 'vitest';
import { signInWith } from '../../../../test/signInWith';
import { instructionItems } from './instructionItems';

const plain = {
  customInstruction: null,
  quizLimitMinutes: 0,
  totalQuestion: 1,
  totalSection: 1,
  sectionSummary: [],
  isShowSubmittedInstruction: false,
  hideSection: false,
};
const sections = (...counts: number[]) => ({
  totalSection: counts.length,
  sectionSummary: counts.map((totalQuestion, index) => ({ name: 'ABC'[index], totalQuestion })),
});

it.each([
  { record: {}, items: 2, first: /^1 question, no time limit/ },
  { record: { totalQuestion: 0, quizLimitMinutes: 30 }, items: 2, first: /^0 questions in 30 min/ },
  { record: { isShowSubmittedInstruction: true, customInstruction: '<p>Hi</p>' }, items: 4 },
  { record: { customInstruction: '<p><br></p>' }, items: 2 },
  { record: sections(4, 1), items: 3, second: 'It has 2 sections: 4 questions in A and 1 question in B.' },
  {
    record: sections(4, 3, 1),
    items: 3,
    second: 'It has 3 sections: 4 questions in A, 3 questions in B and 1 question in C.',
  },
  { record: { ...sections(4, 3), hideSection: true }, items: 2 },
])('tells what $record is like', ({ record, items, first = /./, second }) => {
  signInWith({});
  const told = instructionItems({ ...plain, ...record });
  expect(told).toHaveLength(items);
  expect(told[0].instructionText).toMatch(first);
  if (second) expect(told[1].instructionText).toBe(second);
});
