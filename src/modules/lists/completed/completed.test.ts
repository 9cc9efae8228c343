import { expect, it } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { fetchMyCompletedModules } from './requests';
import { filterBySkills, getChosenSkills, getFilterOptions } from './skillFilter';

const server = fakeServer();

const record = (moduleId: number, completedOn: string | null, skillId: number, skillName: string) => ({
  moduleId,
  moduleType: moduleId === 2 ? 2 : 1,
  completedOn,
  skillId,
  skillName,
});

it('lists the newest first, even when the attendance can’t be loaded, and keeps a filter over a reload', async () => {
  signInWith({});
  server.answer('getCompletedModulesDetail', [
    record(1, null, 7, 'Old name'),
    record(2, '2026-03-01T10:00:00Z', 7, 'Wind'),
    record(3, '2026-03-02T10:00:00Z', 8, 'water'),
    record(4, '2026-02-02T10:00:00Z', 9, 'Blades'),
  ]);
  server.refuse('getLearnerAttendanceStatus');
  const modules = await fetchMyCompletedModules(undefined, '2026-03-31T00:00:00Z');
  expect(modules.map(({ moduleId }) => moduleId)).toEqual([3, 2, 4, 1]);
  expect(server.lines()[0]).toBe(
    'GET api/module/getCompletedModulesDetail?toTimePeriod=2026-03-31T00%3A00%3A00Z',
  );

  const categories = getFilterOptions(modules, [7, 99]);
  expect(categories[0].options.map(({ label }) => label)).toEqual(['Blades', 'Wind', 'water']);
  // Skill 99 was chosen, but no module has it any more: it must not hide the others.
  expect(filterBySkills(modules, getChosenSkills(categories)).map(({ moduleId }) => moduleId)).toEqual([
    2, 1,
  ]);
  expect(filterBySkills(modules, getChosenSkills(getFilterOptions(modules, [99])))).toEqual(modules);
});
