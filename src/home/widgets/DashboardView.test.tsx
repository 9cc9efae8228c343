import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { windowSize } from '../../core/device/windowSize';
import { AppEvents } from '../../core/events/AppEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ApplicationSettingId } from '../../core/settings/ids';
import { buildSettings } from '../../platform/buildSettings';
import { registerFeatures } from '../../shell/registry';
import { DashboardView } from './DashboardView';

vi.mock('../header/HomeScreenHeader', () => ({ HomeScreenHeader: () => null, HomeScreenHeaderHeight: 56 }));

/** Callbacks of the observed rows from top to bottom. Each takes the share of its row that is on screen. */
let watched: ((share: number) => void)[];
class FakeObserver {
  constructor(report: (entries: { intersectionRatio: number }[]) => void) {
    watched.push((intersectionRatio) => report([{ intersectionRatio }]));
  }
  observe() {}
  disconnect() {}
}

/** The elements whose size matters to somebody, each with the function to call when it changes. */
const measured = new Map<Element, (entries: { target: Element }[]) => void>();
class FakeResizeObserver {
  constructor(report: (entries: { target: Element }[]) => void) {
    this.observe = (element) => measured.set(element, report);
  }
  observe: (element: Element) => void;
  unobserve = (element: Element) => measured.delete(element);
  disconnect() {}
}

const widget = (text: string) => ({ load: async () => () => <Text>{text}</Text> });
const broken = {
  load: async () => () => {
    throw new Error('This reply has another form');
  },
};
const on = { enabled: true, title: ' ' };
const Stack = createStackNavigator();

const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds));

beforeEach(async () => {
  vi.useFakeTimers();
  watched = [];
  vi.stubGlobal('IntersectionObserver', FakeObserver);
  vi.stubGlobal('ResizeObserver', FakeResizeObserver);
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  registerFeatures([
    {
      widgets: {
        skills: broken,
        todo: widget('the to-do list'),
        trending: widget('what is trending'),
        liveNow: widget('the class'),
      },
    },
  ]);
  const appEntitlements = { dashboardConfig: { skills: on, todo: on, trending: on, liveNow: on } };
  signInWith({ [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements } }, { userId: 7 });
  render(
    <NavigationContainer>
      <Stack.Navigator screenOptions={{ animation: 'none', headerShown: false }}>
        <Stack.Screen name="Home" component={DashboardView as any} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  await pass(100);
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  registerFeatures([]);
});

it('loads a widget once it has been on screen long enough, and again after a refresh', async () => {
  const [, todo, trending] = watched;
  await pass(1000);
  expect(screen.queryByText('the to-do list')).toBeNull();

  todo(0.2);
  trending(0.2);
  await pass(300);
  trending(0.1);
  await pass(300);
  expect(screen.getByText('the to-do list')).toBeTruthy();
  expect(screen.queryByText('what is trending')).toBeNull();

  const countNotices = vi.fn();
  AppEvents.bind('inappnotification:refresh', countNotices);
  act(() => AppEvents.fire('refreshDashboardView'));
  await pass(100);
  expect(countNotices).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('the to-do list')).toBeNull();
  expect(screen.getByText('the class')).toBeTruthy();
  watched[5](1);
  await pass(600);
  expect(screen.getByText('the to-do list')).toBeTruthy();
});

it('keeps the other widgets when one fails to render', async () => {
  for (const see of watched) see(1);
  await pass(600);
  expect(screen.getByText('the to-do list')).toBeTruthy();
  expect(screen.getByText('what is trending')).toBeTruthy();
});

it('says so when every widget hides, but not while the home itself is hidden', async () => {
  const isBlankWith = async (width: number, height: number, last = 0) => {
    vi.spyOn(HTMLElement.prototype, 'offsetWidth', 'get').mockReturnValue(width);
    vi.spyOn(HTMLElement.prototype, 'offsetHeight', 'get').mockReturnValue(height);
    const rows = [...measured].filter(([target]) => screen.getByTestId('dashboard').contains(target));
    for (const [target, report] of rows.slice(-last)) report([{ target }]);
    await pass(100);
    return screen.queryByText(CurrentLanguage.Language.common.threeDots) !== null;
  };
  expect(await isBlankWith(0, 0)).toBe(false);
  expect(await isBlankWith(390, 0)).toBe(true);
  expect(await isBlankWith(390, 80, 1)).toBe(false);
});

it('moves the placeholder of a widget only while it loads', async () => {
  // Development builds keep all placeholders still.
  vi.spyOn(buildSettings, 'IS_DEV_MODE', 'get').mockReturnValue('false');
  vi.spyOn(windowSize, 'width', 'get').mockReturnValue(390);
  registerFeatures([{ widgets: { trending: { load: () => new Promise(() => {}) } } }]);
  act(() => AppEvents.fire('refreshDashboardView'));
  await pass(100);
  const countMoving = () =>
    [...screen.getByRole('progressbar').querySelectorAll('*')].filter(
      (part) => getComputedStyle(part).animationName,
    ).length;
  expect(countMoving()).toBe(0);
  watched.at(-1)!(1);
  await pass(600);
  expect(countMoving()).toBeGreaterThan(0);
});
