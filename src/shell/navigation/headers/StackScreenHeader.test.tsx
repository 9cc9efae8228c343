import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { beforeEach, expect, test, vi } from 'vitest';
import { signInWith } from '../../../../test/signInWith';
import { PlatformHelper } from '../../../core/device/PlatformHelper';
import { LocalesHelper } from '../../../core/languages/LocalesHelper';
import { fakeNavigation } from '../../../ui/gallery/fakeNavigation';
import { StatusBarConfiguration } from '../../../ui/StatusBarConfiguration';
import { statusBarBackgrounds } from '../../../ui/statusBarBackgrounds';
import { StackScreenHeader, type StackScreenHeaderHandle } from './StackScreenHeader';

beforeEach(() => signInWith({}));

const insets = { top: 0, bottom: 0, left: 0, right: 0 };

const draw = (params: object, ref = createRef<StackScreenHeaderHandle>(), covered = insets) => {
  const header = (shown: object) => (
    <SafeAreaInsetsContext.Provider value={covered}>
      <StackScreenHeader
        ref={ref}
        navigation={fakeNavigation()}
        route={{ key: 'a', name: 'A', params: shown }}
      />
    </SafeAreaInsetsContext.Provider>
  );
  const { rerender } = render(header(params));
  return { ref, change: (changed: object) => rerender(header(changed)) };
};
const controls = () => screen.getAllByRole('button').map((one) => one.dataset.testid);

test('shows exactly the controls that the screen has switched on, in their order', () => {
  const { change } = draw({ title: 'People', enableSearch: true });
  expect(controls()).toEqual(['header-back', 'Search-Icon']);
  change({
    enableFilter: true,
    canShowSortIcon: true,
    enableSearch: true,
    canShowDownloadIcon: true,
    showSpinner: true,
    canShowViewAs: true,
    canShowInfoIcon: true,
    iconWithLabel: { icon: 'Exit-Icon', buttonTitle: 'Leave', onPress: () => {} },
  });
  expect(controls()).toEqual([
    'header-back',
    'View-As-Icon',
    'Download-Icon',
    'Search-Icon',
    'Sort-Icon',
    'Filter-Icon',
    'Information-Icon',
    'Exit-Icon',
  ]);
  const busy = screen.getAllByRole('button').filter((one) => one.getAttribute('aria-busy') === 'true');
  expect(busy.map((one) => one.dataset.testid)).toEqual(['Download-Icon']);
});

test('clearing the search reports the empty text, and then closes the search', async () => {
  vi.useFakeTimers({
    toFake: ['requestAnimationFrame', 'cancelAnimationFrame', 'setTimeout', 'clearTimeout'],
  });
  const told: string[] = [];
  draw({
    title: 'People',
    enableSearch: true,
    searchText: 'anna',
    onChangeText: (text: string) => told.push(`text "${text}"`),
    clearSearch: () => told.push('closed'),
  });
  fireEvent.click(screen.getByTestId('Search-Icon'));
  expect(screen.queryByText('People')).toBeNull();
  expect(screen.getByRole<HTMLInputElement>('textbox').value).toBe('anna');
  fireEvent.click(screen.getByLabelText('Clear'));
  expect(told).toEqual(['text ""']);
  act(() => void vi.advanceTimersByTime(20));
  expect(told).toEqual(['text ""', 'closed']);
  expect(screen.getByText('People')).toBeTruthy();
  vi.useRealTimers();
});

test('a screen opens and closes the search through the handle', () => {
  const { ref } = draw({ enableSearch: true });
  act(() => ref.current!.toggleSearch(true));
  expect(screen.queryByRole('textbox')).not.toBeNull();
  act(() => ref.current!.toggleSearch(false));
  expect(screen.queryByRole('textbox')).toBeNull();
});

test('the filter opens with what was applied, also after it was cancelled, until it is reset', async () => {
  const onFilterApply = vi.fn();
  const options = ['Sea', 'Wind'].map((label) => ({ label, value: label, isSelected: false }));
  const filterCategories = [{ key: 'skill', fieldName: 'Skill', options }];
  draw({ enableFilter: true, filterCategories, onFilterApply });
  const press = async (name: string) => fireEvent.click(await screen.findByText(name));
  const open = () => fireEvent.click(screen.getByTestId('Filter-Icon'));
  const apply = async () => {
    await press('Apply');
    const [{ options: chosen }] = onFilterApply.mock.lastCall![0];
    return chosen.flatMap(({ label, isSelected }: any) => (isSelected ? [label] : []));
  };
  open();
  await press('Wind');
  expect(await apply()).toEqual(['Wind']);
  open();
  await press('Cancel');
  open();
  expect(await apply()).toEqual(['Wind']);
  open();
  await press('Reset');
  open();
  expect(await apply()).toEqual([]);
});

test('on iPhones, the clock is dark over an open search, also when the list has its own status bar', () => {
  vi.spyOn(PlatformHelper, 'isiOS').mockReturnValue(true);
  const { ref } = draw({ enableSearch: true });
  render(<StatusBarConfiguration />);
  const look = (isOpen: boolean) => {
    act(() => ref.current!.toggleSearch(isOpen));
    return statusBarBackgrounds.get().at(-1)?.style;
  };
  expect([look(true), look(false)]).toEqual(['dark', 'light']);
});

test.each([
  ['left', false, { paddingLeft: '48px', paddingRight: '0px' }],
  // The test lays out from left to right anyway, so the end of the row is on the right here.
  ['left, in Arabic at the end of the row', true, { paddingLeft: '0px', paddingRight: '48px' }],
])('nothing lies under a camera on the %s, and a title ends before the buttons', (_, isRTL, sides) => {
  vi.spyOn(PlatformHelper, 'isiOS').mockReturnValue(true);
  vi.spyOn(LocalesHelper, 'isRTL').mockReturnValue(isRTL);
  draw({ title: 'Wind' }, undefined, { ...insets, left: 48 });
  const title = screen.getByRole('heading').parentElement!;
  expect(title.parentElement!.style).toMatchObject(sides);
  expect(title.style).toMatchObject({ paddingLeft: '92px', paddingRight: '92px' });
});
