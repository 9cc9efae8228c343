import { expect, it } from 'vitest';
import { ApprovalViewHelper } from './ApprovalViewHelper';

it.each([
  [null, '-'],
  [0, '0 days'],
  ['1', '1 day'],
])('writes how old a request is (%s)', (age, text) => {
  const rows = ApprovalViewHelper.approverCardItem({ age } as any);
  expect(rows.find(({ label }) => label === 'Request age')?.value).toBe(text);
});
