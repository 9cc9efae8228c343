import { act, renderHook, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { Module } from '../../models/module/Module';
import { RouteNames } from '../../shell/RouteNames';
import { ModuleFilterKeys } from '../../ui/filters/filterKeys';
import { LoadingState } from '../../ui/lists/LoadingState';
import { queryClient } from '../../ui/lists/queryClient';
import { useSkillInfo } from './useSkillInfo';

const server = fakeServer();
const [SELFPACED, MOOC] = [1, 3];
const modules = (...types: number[]) =>
  types.map((moduleType, index) => ({ moduleId: index + 1, moduleType }));
const host = { setFilterCount: vi.fn(), showFilter: vi.fn() };

beforeEach(() => signInWith({}));
afterEach(() => {
  queryClient.clear();
  vi.clearAllMocks();
});

async function open() {
  const { result } = renderHook(() => useSkillInfo({ skillId: 7, ...host }));
  await waitFor(() => expect(result.current.loadingState).not.toBe(LoadingState.FETCHING));
  return result;
}
const shown = ({ current }: Awaited<ReturnType<typeof open>>) =>
  current.skillModules.map(({ moduleId }) => moduleId);

it('keeps the filter when the modules are loaded again', async () => {
  server.answer('Learner/7', modules(SELFPACED, MOOC, SELFPACED));
  const result = await open();
  const onlySelfPaced = result.current.filterCategories.map((category) => ({
    ...category,
    options: category.options.map((option) => ({
      ...option,
      isSelected:
        category.key === ModuleFilterKeys.MODULE_TYPE &&
        option.value === Module.getModuleTypeText({ moduleType: SELFPACED }),
    })),
  }));
  act(() => result.current.apply(onlySelfPaced));
  expect(shown(result)).toEqual([1, 3]);

  server.answer('Learner/7', modules(MOOC, SELFPACED));
  act(() => AppEvents.fire('refreshSkillInfo'));
  await waitFor(() => expect(shown(result)).toEqual([2]));
  expect(host.setFilterCount).toHaveBeenLastCalledWith(1);

  act(() => result.current.reset(result.current.filterCategories));
  expect(shown(result)).toEqual([1, 2]);
  expect(host.setFilterCount).toHaveBeenLastCalledWith(0);
});

it('loads again when a notification about the skill arrives while the page is open', async () => {
  server.answer('Learner/7', modules(MOOC));
  const result = await open();
  server.answer('Learner/7', modules(MOOC, SELFPACED));
  act(() => AppEvents.fire('notice:followed', RouteNames.DETAILED_SKILL_VIEW));
  await waitFor(() => expect(shown(result)).toEqual([1, 2]));
});

it('lets the server sort, and offers a retry after a failure', async () => {
  server.refuse('Learner/7');
  const result = await open();
  expect(result.current.loadingState).toBe(LoadingState.OFFLINE_NOT_AVAILABLE);
  server.answer('Learner/7', modules(MOOC));
  act(() => void result.current.retry());
  await waitFor(() => expect(shown(result)).toEqual([1]));
  expect(host.showFilter).toHaveBeenLastCalledWith(true);

  for (const [key, order] of [
    ['dueDate', 'asc'],
    ['dueDate', 'desc'],
    ['recentlyAccessed', undefined],
  ] as const) {
    act(() => result.current.sort(key, order));
    await waitFor(() => expect(result.current.loadingState).toBe(LoadingState.FETCHED_AND_AVAILABLE));
  }
  const sorts = server.lines().flatMap((line) => line.split('?sortOrder=')[1] ?? []);
  expect(sorts).toEqual(['', '', 'dueDate', 'dueDateDesc', 'recentlyAccessed']);
});
