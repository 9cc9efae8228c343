import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import type { AppTwoLevelFiltersProps } from '../../../ui/filters/AppTwoLevelFilters';
import type { SortOptionsPopupProps } from '../../../ui/filters/SortOptionsPopup';
import { fakeNavigation } from '../../../ui/gallery/fakeNavigation';
import type { WebAppHostProps } from '../../../webapps/WebAppHost';
import { CustomVornhaleDashboard } from './CustomVornhaleDashboard';
import { fetchDashboardFilters } from './dashboardFilters';

const shown = vi.hoisted(() => ({
  host: {} as WebAppHostProps,
  filters: {} as AppTwoLevelFiltersProps,
  sorts: {} as SortOptionsPopupProps,
  run: vi.fn(),
  reload: vi.fn(),
}));
vi.mock('../../../webapps/WebAppHost', async () => {
  const { useImperativeHandle } = await import('react');
  return {
    WebAppHost: (props: WebAppHostProps) => {
      shown.host = props;
      useImperativeHandle(props.ref, () => ({ run: shown.run, reload: shown.reload }) as any);
      return props.children;
    },
  };
});
vi.mock('../../../ui/filters/AppTwoLevelFilters', () => ({
  AppTwoLevelFilters: (props: AppTwoLevelFiltersProps) => {
    shown.filters = props;
    return null;
  },
}));
vi.mock('../../../ui/filters/SortOptionsPopup', () => ({
  SortOptionsPopup: (props: SortOptionsPopupProps) => {
    shown.sorts = props;
    return null;
  },
}));

const server = fakeServer({ ojtMicroServiceApiUrl: 'https://ojt.test/' });

/** Runs the scripts that were sent to the page, and returns the details of the events that they fire. */
function heard() {
  const events: unknown[] = [];
  const window = { dispatchEvent: ({ detail }: CustomEvent) => events.push(detail) };
  for (const [script] of shown.run.mock.calls) new Function('window', script)(window);
  shown.run.mockClear();
  return events;
}

const choose = (categories: AppTwoLevelFiltersProps['categories'], ...values: string[]) =>
  categories.map((one) => ({
    ...one,
    options: one.options.map((option) => ({ ...option, isSelected: values.includes(option.value) })),
  }));

test('the server’s filters come before the fixed ones, and an option without an id is known by its value', async () => {
  server.answer('manager-dashboard/filters', [
    { filterKey: 'site', filterLabel: 'Site', options: [{ id: 0, value: 'x', name: 'Hamburg' }] },
    { filterKey: 'team', filterLabel: 'Team' },
  ]);
  const [site, team, ...fixed] = await fetchDashboardFilters();
  expect(site.options).toMatchObject([{ id: 'x', label: 'Hamburg' }]);
  expect([team.options, fixed.map(({ id }) => id)]).toEqual([[], ['status', 'result']]);
});

test('the page follows what is filtered and sorted here, also after it has been loaded anew', async () => {
  server.answer('manager-dashboard/filters', '');
  render(<CustomVornhaleDashboard navigation={fakeNavigation()} route={{ key: 'page', name: '' }} />);
  await vi.waitFor(() => expect(shown.filters.categories).toHaveLength(2));
  const { categories } = shown.filters;

  act(() => shown.filters.onApply(choose(categories, 'COMPLETED', 'CONCLUDED', 'pass')));
  const globalFilters = { status: { COMPLETED: true, CONCLUDED: true }, result: { pass: true } };
  expect(heard()).toEqual([{ filters: { globalFilters } }]);
  expect(shown.filters.filterCount).toBe(2);

  act(() => shown.sorts.onSelect('assignedOn', 'desc'));
  const sort = { sortValues: { sortBy: 'assignedOn', sortOrder: 'desc' } };
  expect(heard()).toEqual([sort]);

  act(() => shown.filters.onReset?.(choose(categories)));
  expect(shown.reload).toHaveBeenCalledOnce();
  const tell = (type: string) => act(() => shown.host.handlers![type]({ type }));
  tell('CUSTOM_MANAGER_DASHBOARD_LOADED');
  expect(heard()).toEqual([sort]);

  tell('CUSTOM_MANAGER_DASHBOARD_UNLOADED');
  expect(screen.queryByText('Filter')).toBeNull();
});

test('filters that failed to load are loaded again when the filter button is pressed', async () => {
  server.refuse('manager-dashboard/filters');
  render(<CustomVornhaleDashboard navigation={fakeNavigation()} route={{ key: 'page', name: '' }} />);
  await vi.waitFor(() => expect(server.sent).toHaveLength(1));
  await act(async () => {});
  server.answer('manager-dashboard/filters', '');
  await act(async () => fireEvent.click(screen.getByText('Filter')));
  await vi.waitFor(() => expect(shown.filters.categories).toHaveLength(2));
});
