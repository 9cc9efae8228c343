import { expect, it } from 'vitest';
import type { CollectionItem } from './ContentCollection';
import { getLockedStatus, getModuleDuration } from './collectionRules';

const past = new Date(Date.now() - 60_000).toISOString();
const future = new Date(Date.now() + 60_000).toISOString();
const byDueDate = '{"isDueLockNeeded":true}';
const byModule = '{"isFixedDueDate":true}';

it.each<[Partial<CollectionItem>, boolean]>([
  [{ isEnrolled: true, metaData: byDueDate, dueDate: past }, true],
  [{ isEnrolled: true, metaData: byDueDate, dueDate: future, moduleDueDate: past }, false],
  [{ isEnrolled: true, metaData: byDueDate }, false],
  [{ isEnrolled: true, metaData: byDueDate, dueDate: '0001-01-01T00:00:00' }, false],
  [{ isEnrolled: true, metaData: byModule, dueDate: past, moduleDueDate: past }, false],
  [{ isEnrolled: false, metaData: byModule, moduleDueDate: past }, true],
  [{ isEnrolled: false, moduleDueDate: past }, false],
])('%o is locked: %s', (item, expected) => {
  expect(getLockedStatus(item as CollectionItem)).toBe(expected);
});

it.each([
  [1500, 2, '25 mins'],
  [5400, 2, '2 hrs'],
  [45, 1, '45 mins'],
  [150, 1, '3 hrs'],
])('shows a duration of %i for an item of type %i as %s', (value, entityType, text) => {
  expect(getModuleDuration(value, entityType)).toBe(text);
});
