import { createNavigationContainerRef, NavigationContainer, StackActions } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import { useState } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../test/signInWith';
import { DialogHost } from './dialogs/DialogHost';
import { frontScreen } from './frontScreen';
import {
  askBeforeRestart,
  askOpenForms,
  useLeaveConfirmation,
  useRestartConfirmation,
} from './useLeaveConfirmation';

const frame = { x: 0, y: 0, width: 390, height: 844 };
const insets = { top: 0, right: 0, bottom: 0, left: 0 };
const Stack = createStackNavigator();
const container = createNavigationContainerRef<any>();
const form = { hasInput: false, letGo: () => {}, save: () => {} };
const isReloadAsked = () => !window.dispatchEvent(new Event('beforeunload', { cancelable: true }));

function Form() {
  const [isSaved, setSaved] = useState(false);
  form.save = () => setSaved(true);
  form.letGo = useLeaveConfirmation(form.hasInput && !isSaved);
  return null;
}
const Nothing = () => null;

function open(hasInput: boolean) {
  form.hasInput = hasInput;
  const routes = [{ name: 'Home' }, { name: 'Form' }];
  render(
    <SafeAreaProvider initialMetrics={{ frame, insets }}>
      <NavigationContainer
        ref={container}
        initialState={{ index: 1, routes }}
        onReady={() => frontScreen.set(container.getCurrentRoute()?.key)}
        onStateChange={() => frontScreen.set(container.getCurrentRoute()?.key)}
      >
        <Stack.Navigator screenOptions={{ animation: 'none' }}>
          <Stack.Screen name="Home" component={Nothing} />
          <Stack.Screen name="Form" component={Form} />
          <Stack.Screen name="Notice" component={Nothing} />
          <Stack.Screen name="Login" component={Nothing} />
        </Stack.Navigator>
        <DialogHost />
      </NavigationContainer>
    </SafeAreaProvider>,
  );
}
const names = () => container.getRootState()!.routes.map(({ name }) => name);
const answer = async (text: string) => fireEvent.click(await screen.findByText(text));

beforeEach(() => signInWith({}));

it.each([
  ['the way back', () => container.goBack()],
  ['the Escape key', () => fireEvent.keyDown(document.body, { key: 'Escape' })],
  ['a notification that leads home', () => container.navigate('Home', undefined, { pop: true })],
])('asks before %s takes away what was entered', async (_, leave) => {
  open(true);
  act(leave);
  await answer('Keep editing');
  expect(names()).toEqual(['Home', 'Form']);
  await waitFor(() => expect(screen.queryByText('Keep editing')).toBeNull());
  act(leave);
  await answer('Leave');
  await waitFor(() => expect(names()).toEqual(['Home']));
});

it.each([
  ['nothing was entered', false, () => container.goBack(), ['Home']],
  ['everything is saved', true, () => [form.letGo(), container.goBack()], ['Home']],
  ['the session ends', true, () => container.dispatch(StackActions.replace('Login')), ['Home', 'Login']],
])('does not ask when %s', (_, hasInput, leave, left) => {
  open(hasInput as boolean);
  act(() => void (leave as () => unknown)());
  expect(names()).toEqual(left);
});

it('withdraws the question once everything is saved', async () => {
  open(true);
  act(() => container.goBack());
  await screen.findByText('Keep editing');
  act(() => form.save());
  await waitFor(() => expect(screen.queryByText('Keep editing')).toBeNull());
  expect(names()).toEqual(['Home', 'Form']);
});

it('keeps the swipe back from a form until all is saved, and leaves the rest to the stack', () => {
  open(true);
  expect(container.getCurrentOptions()).toMatchObject({ gestureEnabled: false });
  act(() => form.save());
  expect(container.getCurrentOptions()).toMatchObject({ gestureEnabled: undefined });
});

it('asks about a form beneath another screen before a link replaces all of them', async () => {
  open(true);
  act(() => container.navigate('Notice'));
  const follow = vi.fn();
  act(() => askOpenForms(follow));
  expect(follow).not.toHaveBeenCalled();
  await answer('Leave');
  expect(follow).toHaveBeenCalledOnce();
});

it('makes the browser ask before a reload while there is unsaved input', () => {
  open(true);
  expect(isReloadAsked()).toBe(true);
  act(() => form.letGo());
  expect(isReloadAsked()).toBe(false);
});

it('asks about texts kept in memory only before the app restarts', async () => {
  open(false);
  const text = renderHook(useRestartConfirmation, { initialProps: true });
  const other = renderHook(useRestartConfirmation, { initialProps: true });
  const [follow, restart] = [vi.fn(), vi.fn()];
  act(() => askOpenForms(follow));
  expect(follow).toHaveBeenCalledOnce();
  act(() => askBeforeRestart(restart));
  expect(restart).not.toHaveBeenCalled();
  await answer('Leave');
  expect(restart).toHaveBeenCalledOnce();

  other.unmount();
  expect(isReloadAsked()).toBe(true);
  text.rerender(false);
  expect(isReloadAsked()).toBe(false);
});

it('asks once before a restart that loses both a form and a text kept in memory', async () => {
  open(true);
  renderHook(() => useRestartConfirmation(true));
  for (const restart of [vi.fn(), vi.fn()]) {
    act(() => askBeforeRestart(restart));
    expect(restart).not.toHaveBeenCalled();
    await answer('Leave');
    expect(restart).toHaveBeenCalledOnce();
    await waitFor(() => expect(screen.queryByText('Leave')).toBeNull());
  }
});
