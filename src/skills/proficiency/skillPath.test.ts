import { expect, it } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { EnrollmentFilter, fetchEnrollments, filterEnrollments } from './enrollments';
import { getTagContent, isTargetReached, type SkillLevels } from './pathTags';

const server = fakeServer();

it.each<[SkillLevels, (string | undefined)[], boolean]>([
  [
    { current: 1, target: 2, careerTarget: 3 },
    [undefined, 'Current level', 'Target level', 'Career target'],
    false,
  ],
  [
    { current: 2, target: 2, careerTarget: 2 },
    [undefined, undefined, 'Target level reached', undefined],
    true,
  ],
  [
    { current: 3, target: 1, careerTarget: 3 },
    [undefined, 'Target level reached', undefined, 'Current level'],
    true,
  ],
  [{ current: null, target: 0 }, ['Target level reached', undefined, undefined, undefined], true],
  [{}, [undefined, undefined, undefined, undefined], false],
])('tags levels 0 to 3 of %j', (levels, tags, isReached) => {
  expect([0, 1, 2, 3].map((level) => getTagContent(level, levels)?.text)).toEqual(tags);
  expect(isTargetReached(levels)).toBe(isReached);
});

it('filters completed items and those in progress; a module that is still open counts as both', () => {
  const items = [
    { name: 'done', completionPercentage: 100, isCompleted: true },
    { name: 'open', completionPercentage: 100, isEnrolled: true },
    { name: 'begun', completionPercentage: 30 },
    { name: 'unknown' },
  ];
  const namesIn = (filter: EnrollmentFilter | null) =>
    filterEnrollments(items, filter).map(({ name }) => name);
  expect(namesIn(EnrollmentFilter.COMPLETED)).toEqual(['done', 'open']);
  expect(namesIn(EnrollmentFilter.INPROGRESS)).toEqual(['open', 'begun']);
  expect(namesIn(null)).toHaveLength(4);
});

it('shows modules even if the content items fail to load, but fails if there is nothing else', async () => {
  signInWith({}, { userId: 7 });
  server.answer('getSkillDetailsSummaryForLearner/14', [{ moduleId: 1 }]);
  server.refuse('artifacts/enrolled');
  expect(await fetchEnrollments(14)).toEqual([{ moduleId: 1 }]);
  server.answer('getSkillDetailsSummaryForLearner', []);
  await expect(fetchEnrollments(14)).rejects.toBeTruthy();
  // Some servers send nothing in place of an empty list.
  const recover = server.answer('artifacts/enrolled', null);
  expect(await fetchEnrollments(14)).toEqual([]);
  recover();
  server.refuse('getSkillDetailsSummaryForLearner');
  await expect(fetchEnrollments(14)).rejects.toBeTruthy();
});
