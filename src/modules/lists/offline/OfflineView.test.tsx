import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../../test/signInWith';
import { AppEvents } from '../../../core/events/AppEvents';
import { OfflineHelper } from '../../../core/offline/OfflineHelper';
import { session } from '../../../core/session/session';
import { network } from '../../../platform/network';
import { SnackbarHost } from '../../../ui/dialogs/SnackbarHost';
import { fakeNavigation } from '../../../ui/gallery/fakeNavigation';
import { queryClient } from '../../../ui/lists/queryClient';
import { OfflineView } from './OfflineView';

let report: (isConnected: boolean) => void;
const navigation = fakeNavigation({
  navigate: vi.fn(),
  replace: vi.fn(),
  popToTop: vi.fn(),
  getState: () => ({ index: 1 }),
});
const open = () => {
  const route = { key: 'offline', name: 'OfflineView' };
  return render(
    <>
      <OfflineView navigation={navigation} route={route} />
      <SnackbarHost />
    </>,
  );
};

beforeEach(() => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  vi.clearAllMocks();
  signInWith(
    {},
    { userName: 'mila', dbPointer: 'acme', allowOffline: () => true, isSPOCClient: () => false },
  );
  vi.spyOn(network, 'subscribe').mockImplementation((listener) => {
    report = (isConnected) => act(() => listener({ isConnected, type: 'wifi' }));
    return () => undefined;
  });
});
afterEach(() => {
  vi.useRealTimers();
  queryClient.clear();
  session.setOnlineStatus(true);
});

it('lists the downloaded modules, opens only self-paced ones, and skips unreadable copies', async () => {
  open();
  await screen.findByText(/haven’t downloaded any/);
  const modules = [
    { moduleId: 1, moduleType: 1, name: 'Ropes' },
    { moduleId: 2, moduleType: 3, name: 'Outside course' },
  ];
  for (const module of modules) await OfflineHelper.persistModuleData('mila', module);
  await OfflineHelper.persistModuleData('mila', { moduleId: 3, moduleData: '{' });
  queryClient.clear();
  open();
  fireEvent.click(await screen.findByText('Outside course'));
  expect(navigation.navigate).not.toHaveBeenCalled();
  fireEvent.click(screen.getByText('Ropes'));
  const [route, params] = navigation.navigate.mock.calls[0];
  expect([route, params.selectedModule]).toEqual([
    'ActivitiesView',
    expect.objectContaining({ moduleId: 1, fromOffline: true }),
  ]);
  await OfflineHelper.persistModuleData('mila', { ...modules[0], name: 'Ropes, begun' });
  AppEvents.fire('onActivityConsumedOrCompleted');
  await screen.findByText('Ropes, begun');
});

it('offers to go online when the connection has lasted for a moment, and sends the offline progress', async () => {
  const sync = vi.spyOn(OfflineHelper, 'syncAnalytics').mockResolvedValue();
  open();
  const wait = (time: number) => act(() => vi.advanceTimersByTimeAsync(time));
  report(true);
  await wait(2000);
  report(false);
  await wait(4000);
  expect(screen.queryByText('Go online')).toBeNull();
  report(true);
  await wait(3500);
  fireEvent.click(screen.getByText('Go online'));
  expect(sync).toHaveBeenCalledTimes(1);
  expect(navigation.popToTop).toHaveBeenCalledTimes(1);
  expect(navigation.replace.mock.calls[0][0]).toBe('HomeView');
});

it('offers to go online again on the list after the offer was closed over an activity', async () => {
  let isFocused = true;
  const listeners: (() => void)[] = [];
  const stack = fakeNavigation({
    isFocused: () => isFocused,
    addListener: (_event: string, tell: () => void) => {
      listeners.push(tell);
      return () => undefined;
    },
  });
  const bringToFront = (isList: boolean) =>
    act(() => {
      isFocused = isList;
      for (const tell of listeners) tell();
    });
  render(
    <NavigationContext value={stack as never}>
      <OfflineView navigation={navigation} route={{ key: 'offline', name: 'OfflineView' }} />
      <SnackbarHost />
    </NavigationContext>,
  );
  report(true);
  await act(() => vi.advanceTimersByTimeAsync(3500));
  screen.getByText('Go online');
  expect(screen.queryByTestId('snackbar-dismiss')).toBeNull();
  bringToFront(false);
  fireEvent.click(screen.getByTestId('snackbar-dismiss'));
  expect(screen.queryByText('Go online')).toBeNull();
  bringToFront(true);
  screen.getByText('Go online');
});

it('signs in first if the app was started offline, and counts as offline until then', async () => {
  const sync = vi.spyOn(OfflineHelper, 'syncAnalytics').mockResolvedValue();
  session.awaitUserToken();
  open();
  report(true);
  expect(session.getOnlineStatus()).toBe(false);
  await act(() => vi.advanceTimersByTimeAsync(3500));
  fireEvent.click(screen.getByText('Go online'));
  expect(navigation.replace.mock.calls).toEqual([
    ['LoginView', expect.objectContaining({ isAutoLogin: true })],
  ]);
  expect(sync).not.toHaveBeenCalled();
  session.storeUserToken('token');
  expect(session.getOnlineStatus()).toBe(true);
});
