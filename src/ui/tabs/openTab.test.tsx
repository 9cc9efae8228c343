import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { type ReactNode, type Ref, useImperativeHandle } from 'react';
import { afterEach, expect, it, vi } from 'vitest';
import { deviceInfo } from '../../platform/device';
import { AppTabBar } from './AppTabBar';
import { swipedTabs } from './TabPage';

interface PagerProps {
  ref: Ref<{ setPage: (page: number) => void }>;
  onPageSelected: (event: { nativeEvent: { position: number } }) => void;
  children: ReactNode;
}

/** Android's pager: it moves as told, and reports its page once it rests. */
const pager = { page: 0, rest: () => {} };
vi.mock('react-native-pager-view', () => ({
  default: ({ ref, onPageSelected, children }: PagerProps) => {
    useImperativeHandle(ref, () => ({
      setPage: (page) => {
        pager.page = page;
      },
    }));
    pager.rest = () => onPageSelected({ nativeEvent: { position: pager.page } });
    return <div>{children}</div>;
  },
}));
// Phones load this one.
vi.mock('../../../node_modules/react-native-tab-view/lib/module/Pager.js', async () => ({
  // @ts-expect-error The package has no types for its single files.
  Pager: (await import('../../../node_modules/react-native-tab-view/lib/module/PagerViewAdapter.js'))
    .PagerViewAdapter,
}));

const { isBrowser, platform } = deviceInfo;
afterEach(() => {
  Object.assign(deviceInfo, { isBrowser, platform });
});

const Tabs = createMaterialTopTabNavigator();
const Empty = () => null;

it('the tab pressed last stays open, also the one that the pager is just leaving', () => {
  Object.assign(deviceInfo, { isBrowser: false, platform: 'android' });
  render(
    <NavigationContainer>
      <Tabs.Navigator {...swipedTabs} tabBar={(props) => <AppTabBar {...props} />}>
        <Tabs.Screen name="Current" component={Empty} />
        <Tabs.Screen name="Past" component={Empty} />
      </Tabs.Navigator>
    </NavigationContainer>,
  );
  const press = (name: string) => fireEvent.click(screen.getByRole('tab', { name }));
  press('Past');
  expect(pager.page).toBe(1);
  press('Current');
  act(() => pager.rest());
  expect(screen.getByRole('tab', { selected: true }).textContent).toBe('Current');
});
