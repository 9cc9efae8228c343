import { act, fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, it, vi } from 'vitest';
import { AppTab } from './AppTab';
import { AppTabBar } from './AppTabBar';

const selectedTab = () => screen.getByRole('tab', { selected: true }).textContent;

it('shows the pressed tab, and the explore tab when navigateToExplore is set after the first render', () => {
  const tabs = ['Info', 'Riru', 'Explore'].map((text, index) => ({
    index,
    text,
    toRender: <Text>{`about ${text}`}</Text>,
  }));
  const onChange = vi.fn();
  const draw = (navigateToExplore: boolean) => (
    <AppTab tabs={tabs} onChange={onChange} navigateToExplore={navigateToExplore} />
  );
  const { rerender } = render(draw(true));
  expect(screen.getByText('about Info')).toBeTruthy();
  rerender(draw(false));
  fireEvent.click(screen.getByText('Riru'));
  expect(selectedTab()).toBe('Riru');
  expect(screen.queryByText('about Info')).toBeNull();
  rerender(draw(true));
  expect(screen.getByText('about Explore')).toBeTruthy();
  expect(onChange.mock.calls).toEqual([[1], [2]]);
});

it('a press opens another tab unless a listener prevents it, and the drop-down list on the active tab', () => {
  const navigation = {
    emit: vi.fn(() => ({ defaultPrevented: false })),
    dispatch: () => {},
    navigate: vi.fn(),
  };
  const onPressDropDown = vi.fn();
  const routes = ['first', 'second'].map((name) => ({ key: `${name}-1`, name, params: { count: 7 } }));
  render(
    <AppTabBar
      state={{ routes, index: 0 }}
      descriptors={{ 'second-1': { options: { title: 'Second tab' } } }}
      navigation={navigation}
      gradientColors={['no colour']}
      showDropDown
      onPressDropDown={onPressDropDown}
    />,
  );
  expect(selectedTab()).toBe('first');
  const press = (label: string) => act(() => fireEvent.click(screen.getByText(label)));
  press('first');
  expect(onPressDropDown).toHaveBeenCalledOnce();
  expect(navigation.navigate).not.toHaveBeenCalled();
  press('Second tab');
  expect(navigation.navigate).toHaveBeenCalledExactlyOnceWith('second', { count: 7 });
  navigation.emit.mockReturnValue({ defaultPrevented: true });
  press('Second tab');
  expect(navigation.navigate).toHaveBeenCalledOnce();
});
