import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../../test/signInWith';
import { provideModuleScreens } from '../../../models/module/moduleScreens';
import { RouteNames } from '../../../shell/RouteNames';
import { queryClient } from '../../../ui/lists/queryClient';
import { fetchTodoListByModuleType, type TodoQuery, type TodoReply } from './requests';
import { TodoTabView } from './TodoTabView';

vi.mock('./requests', () => ({ fetchTodoListByModuleType: vi.fn() }));
const fetchTodo = vi.mocked(fetchTodoListByModuleType);

const reply: TodoReply = {
  pendingModules: [],
  totalCount: 3,
  selfPacedModuleCount: 0,
  liveModuleCount: 3,
  moocModuleCount: 0,
  iltModuleCount: 0,
  filteredCount: 0,
  filtersApplicable: [],
};

beforeEach(() => {
  signInWith({}, { userId: 7 });
  provideModuleScreens({ routeNames: RouteNames, navigateToModuleDetailsView: () => {} });
  fetchTodo.mockReset().mockResolvedValue(reply);
});

afterEach(() => queryClient.clear());

const Stack = createStackNavigator();
const navigation = createNavigationContainerRef<any>();
const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};
const draw = () =>
  render(
    <SafeAreaProvider initialMetrics={metrics}>
      <NavigationContainer ref={navigation}>
        <Stack.Navigator>
          <Stack.Screen name="Host" component={TodoTabView as any} />
          <Stack.Screen name="Module">{() => null}</Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
    </SafeAreaProvider>,
  );
const asked = (): Partial<TodoQuery>[] =>
  fetchTodo.mock.calls.map(([{ moduleType, searchText }]) => ({ moduleType, searchText }));

it('leaves an empty tab when the list opens, but not one that the learner has chosen', async () => {
  draw();
  await waitFor(() => expect(asked().map(({ moduleType }) => moduleType)).toEqual([1, 2]));
  await screen.findByText(/to do right now/);
  fireEvent.click(screen.getByRole('tab', { name: 'term_selfpaced_module (0)' }));
  await waitFor(() => expect(fetchTodo).toHaveBeenCalledTimes(3));
  await screen.findByText(/to do right now/);
  expect(asked().map(({ moduleType }) => moduleType)).toEqual([1, 2, 1]);
});

const search = (text: string) => {
  const field = screen.getByPlaceholderText(/^Search/);
  fireEvent.change(field, { target: { value: text } });
  fireEvent.keyDown(field, { key: 'Enter' });
};

it('shows no numbers on its tabs until they have loaded', async () => {
  fetchTodo.mockReset().mockRejectedValueOnce({ status: 503 }).mockResolvedValue(reply);
  draw();
  const retry = await screen.findByText('Try again');
  expect(screen.queryAllByRole('tab', { name: /\(/ })).toEqual([]);
  fireEvent.click(retry);
  await screen.findByRole('tab', { name: /live.* \(3\)$/ });
});

it('searches on the server', async () => {
  draw();
  await waitFor(() => expect(fetchTodo).toHaveBeenCalledTimes(2));
  search('rope');
  await waitFor(() => expect(asked().at(-1)).toEqual({ moduleType: 2, searchText: 'rope' }));
});

it('shows the counts of the newest search, whichever reply comes first', async () => {
  draw();
  await screen.findByRole('tab', { name: /live.* \(3\)$/ });
  const answers: Record<string, (found: TodoReply) => void> = {};
  fetchTodo.mockImplementation(
    ({ searchText = '' }) =>
      new Promise((resolve) => {
        answers[searchText] = resolve;
      }),
  );
  search('rope');
  await waitFor(() => expect(answers.rope).toBeDefined());
  search('knot');
  await waitFor(() => expect(answers.knot).toBeDefined());
  await act(async () => answers.knot({ ...reply, liveModuleCount: 1 }));
  await act(async () => answers.rope({ ...reply, liveModuleCount: 2 }));
  expect(screen.getByRole('tab', { name: /live.* \(1\)$/ })).toBeTruthy();
});

it('leaves an empty tab without closing a module that was opened meanwhile', async () => {
  let answer: (found: TodoReply) => void = () => {};
  fetchTodo.mockReset().mockImplementationOnce(
    () =>
      new Promise((resolve) => {
        answer = resolve;
      }),
  );
  fetchTodo.mockResolvedValue(reply);
  draw();
  await waitFor(() => expect(fetchTodo).toHaveBeenCalledOnce());
  act(() => navigation.navigate('Module'));
  await act(async () => answer(reply));
  await waitFor(() => expect(asked().at(-1)?.moduleType).toBe(2));
  expect(navigation.getCurrentRoute()?.name).toBe('Module');
});
