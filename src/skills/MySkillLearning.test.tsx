import { act, fireEvent, render, screen } from '@testing-library/react';
import type { RefObject } from 'react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { signInWith } from '../../test/signInWith';
import { AppHelper } from '../core/AppHelper';
import { AppEvents } from '../core/events/AppEvents';
import type { ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import { fakeNavigation } from '../ui/gallery/fakeNavigation';
import { queryClient } from '../ui/lists/queryClient';
import { MySkillLearning, type MySkillLearningProps } from './MySkillLearning';

const server = fakeServer();
const host = {
  setFilterRef: vi.fn<(panel: RefObject<ModalBoxHandle | null>) => void>(),
  setFilterCount: vi.fn(),
  showFilter: vi.fn(),
  onClickExplore: vi.fn(),
};
const list = (props: Partial<MySkillLearningProps> = {}) => (
  <MySkillLearning skillId={14} navigation={fakeNavigation({ navigate: vi.fn() })} {...host} {...props} />
);
const courses = (...names: string[]) =>
  names.map((name, index) => ({
    moduleId: index + 1,
    moduleType: 1,
    name,
    moocCourseProviderName: name.includes('C.') ? '' : 'Harbour',
  }));
const shownNames = () => screen.queryAllByText(/^Course/).map((one) => one.textContent);
const SUMMARY = 'getSkillDetailsSummaryForLearner/14';

beforeEach(() => {
  signInWith({}, { userId: 7, allowOffline: () => false, isSPOCClient: () => false });
  vi.spyOn(AppHelper, 'isExploreAvailable').mockReturnValue(true);
});
afterEach(() => {
  queryClient.clear();
  vi.clearAllMocks();
});

it('keeps sort, search and filter when the modules are loaded again', async () => {
  server.answer(SUMMARY, courses('Course B', 'Course of A', 'Course, C.'));
  const { rerender } = render(list());
  await screen.findByText('Course B');
  expect(shownNames()).toEqual(['Course B', 'Course of A', 'Course, C.']);

  act(() => host.setFilterRef.mock.calls[0][0].current?.open());
  fireEvent.click(await screen.findByText(/ type$/));
  fireEvent.click(await screen.findByText('Harbour'));
  fireEvent.click(screen.getByRole('button', { name: 'Apply' }));
  rerender(list({ sortBy: 'zToA', searchText: 'COURSE' }));
  expect(shownNames()).toEqual(['Course of A', 'Course B']);
  expect(host.setFilterCount).toHaveBeenLastCalledWith(1);

  server.answer(SUMMARY, courses('Course B', 'Course Z', 'Course, C.'));
  act(() => AppEvents.fire('refreshSkillInfo'));
  await screen.findByText('Course Z');
  expect(shownNames()).toEqual(['Course Z', 'Course B']);
  rerender(list({ searchText: 'nothing like it' }));
  expect(shownNames()).toEqual([]);
});

it('offers a retry after a failed load, and the way to explore if there are no modules', async () => {
  server.refuse(SUMMARY);
  render(list());
  const retry = await screen.findByRole('button', { name: 'Try again' });
  expect(host.showFilter).not.toHaveBeenCalled();
  server.answer(SUMMARY, []);
  fireEvent.click(retry);
  fireEvent.click(await screen.findByText(/here yet/));
  expect(host.onClickExplore).toHaveBeenCalledTimes(1);
  expect(host.showFilter.mock.calls).toEqual([[false]]);
});
