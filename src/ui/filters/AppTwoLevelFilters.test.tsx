import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { afterEach, expect, it, vi } from 'vitest';
import { AppAlert } from '../dialogs/AppAlert';
import type { ModalBoxHandle } from '../dialogs/AppModalBox';
import { AppTwoLevelFilters, type AppTwoLevelFiltersProps } from './AppTwoLevelFilters';
import type { FilterCategory } from './FilterCategory';
import { LEADERBOARD_FILTER_TYPES } from './leaderboardFilters';

afterEach(() => vi.useRealTimers());

const category = (key: string, ...labels: string[]): FilterCategory => ({
  key,
  fieldName: key,
  options: labels.map((label) => ({ label, value: label, isSelected: false })),
});

function show(props: Partial<AppTwoLevelFiltersProps> = {}) {
  const box = createRef<ModalBoxHandle>();
  const onApply = vi.fn();
  const draw = (changed: Partial<AppTwoLevelFiltersProps> = {}) => (
    <AppTwoLevelFilters
      forwardedRef={box}
      categories={[category('type', 'video', 'live', 'Article', 'live')]}
      onApply={onApply}
      {...props}
      {...changed}
    />
  );
  const { rerender } = render(draw());
  act(() => box.current!.open());
  const press = (label: string) => fireEvent.click(screen.getByText(label));
  const applied = (): string[] => {
    press('Apply');
    return onApply.mock.lastCall![0].flatMap(({ options }: FilterCategory) =>
      options.filter(({ isSelected }) => isSelected).map(({ value }) => value),
    );
  };
  return { box: box.current!, onApply, press, applied, change: (changed: object) => rerender(draw(changed)) };
}

const optionLabels = () =>
  screen.getAllByText(/^(Video|Live|Article)$/).map(({ textContent }) => textContent);

it('shows each option once, sorted by label, and applies several choices', () => {
  const categories = [category('type', 'video', 'live', 'Article', 'live')];
  const { press, applied } = show({ categories, multiSelectOptionEnabled: true, filterCount: 1 });
  expect(optionLabels()).toEqual(['Article', 'Live', 'Video']);
  for (const label of ['Live', 'Video', 'Article', 'Video']) press(label);
  expect(screen.getByText('Filter (3)')).toBeTruthy();
  expect(applied()).toEqual(['Article', 'live']);
  expect(categories[0].options.some(({ isSelected }) => isSelected)).toBe(false);
});

it('sets the explanation of a group apart from its title', () => {
  const group = {
    canShowGroupTitle: true,
    filterGroupTitle: 'Pick skills',
    filterGroupTitleInfo: 'of all years',
  };
  show({ categories: [{ ...category('skills', 'Knots'), ...group }] });
  expect(screen.getByText('Pick skills').textContent).toBe('Pick skills - of all years');
});

it('counts one choice after it has replaced another', () => {
  const { press, applied } = show();
  press('Live');
  press('Video');
  expect(screen.getByText('Filter (1)')).toBeTruthy();
  expect(applied()).toEqual(['video']);
});

it('drops the choices on Cancel and with other categories, but not on a re-render', () => {
  const { press, applied, change } = show();
  press('Live');
  change({});
  expect(applied()).toEqual(['live']);
  press('Cancel');
  expect(applied()).toEqual([]);
  press('Live');
  change({ categories: [category('language', 'English')] });
  expect(screen.getByText('English')).toBeTruthy();
  expect(applied()).toEqual([]);
});

it('keeps the ticked options when the list behind the panel brings more', () => {
  const { press, applied, change } = show({ multiSelectOptionEnabled: true });
  press('Live');
  change({ categories: [category('type', 'live', 'podcast', 'video')] });
  press('Podcast');
  expect(screen.getByText('Filter (2)')).toBeTruthy();
  expect(applied()).toEqual(['live', 'podcast']);
});

it('Reset keeps what may not be deselected', () => {
  const period = { ...category('period', 'quarter', 'year'), isNotAlowedToDeselect: true };
  period.options[0].isSelected = true;
  const categories = [category('type', 'video', 'live'), period];
  const { press, applied } = show({ categories, onReset: () => {} });
  press('Live');
  press('Reset');
  expect(applied()).toEqual(['quarter']);
});

it.each(['Live', 'Reset', 'Language'])('treats Escape after "%s" like Cancel', async (label) => {
  const onCancel = vi.fn();
  const type = category('type', 'video', 'live');
  type.options[0].isSelected = true;
  const { box, press, applied } = show({ onCancel, categories: [type, category('language', 'English')] });
  press(label);
  fireEvent.keyDown(document.body, { key: 'Escape' });
  await vi.waitFor(() => expect(onCancel).toHaveBeenCalledOnce());
  act(() => box.open());
  expect(optionLabels()).toEqual(['Live', 'Video']);
  expect(applied()).toEqual(['video']);
});

it('shows options apart that differ in a list of days, or only in their value', () => {
  const days = [[1, 2], [3, 7], [8]].map((value) => ({
    label: `From ${value[0]}`,
    value,
    isSelected: false,
  }));
  const types = ['a', 'b'].map((value) => ({ label: `Of ${value}`, value, isSelected: false, type: 'kind' }));
  show({ categories: [{ key: 'length', fieldName: 'length', options: [...days, ...types] }] });
  expect(screen.getAllByText(/^(From|Of) /)).toHaveLength(5);
});

it('can be reset while a filter is applied that the panel does not offer', () => {
  const onReset = vi.fn();
  const { press } = show({ filterCount: 1, onReset });
  press('Reset');
  expect(onReset).toHaveBeenCalledOnce();
});

it('counts the applied options when the screen gives no filterCount', () => {
  const applied = category('type', 'video', 'live');
  applied.options[0].isSelected = true;
  show({ categories: [applied] });
  expect(screen.getByText('Filter (1)')).toBeTruthy();
});

it('shows the last search of a category again, but no text that was not searched for yet', async () => {
  vi.useFakeTimers();
  const categories = [category('type', 'video', 'live', 'Article'), category('language', 'English')];
  const { press } = show({ canShowSearch: true, categories });
  const field = () => screen.getByPlaceholderText('Search') as HTMLInputElement;
  fireEvent.change(field(), { target: { value: 'vi' } });
  await act(() => vi.advanceTimersByTimeAsync(2000));
  fireEvent.change(field(), { target: { value: 'art' } });
  press('Language');
  press('Type');
  expect([field().value, ...optionLabels()]).toEqual(['vi', 'Video']);
});

it('refuses a custom period that lacks a month', () => {
  const alert = vi.spyOn(AppAlert, 'show').mockReturnValue(undefined);
  const period = category(LEADERBOARD_FILTER_TYPES.TIME_PERIOD, ...'abcdefghi');
  const range = { label: 'Custom', value: {}, isSelected: false, type: 'LEADERBOARD_CUSTOM_RANGE' };
  const categories = [{ ...period, canSkipSort: true, options: [...period.options, range] }];
  const { press, onApply } = show({ categories });
  press('Custom');
  press('Apply');
  expect(alert).toHaveBeenCalledOnce();
  expect(onApply).not.toHaveBeenCalled();
});

it('searches on the server, and shows all options again when that fails', async () => {
  vi.useFakeTimers();
  const onSearch = vi.fn().mockRejectedValueOnce(new Error('down'));
  const { press } = show({ canShowSearch: true, onSearch });
  press('Live');
  const search = async (text: string) => {
    fireEvent.change(screen.getByPlaceholderText('Search'), { target: { value: text } });
    await act(() => vi.advanceTimersByTimeAsync(2000));
  };
  await search('vi');
  expect(optionLabels()).toHaveLength(3);
  await search(' art ');
  expect(onSearch.mock.lastCall![0].facetSearch).toMatchObject({ mustInclude: ['live'], searchTerm: 'art' });
  expect(screen.queryByText('Video')).toBeNull();
  const found = ['live', 'article'].map((value) => ({ label: value, value, count: 2 }));
  act(() => onSearch.mock.lastCall![1]({ filters: [{ options: found }] }));
  expect(screen.getAllByText(/\(2\)/).map(({ textContent }) => textContent)).toEqual([
    'Live (2)',
    'Article (2)',
  ]);
});
