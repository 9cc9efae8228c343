import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Text } from 'react-native';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { ApplicationSettingId } from '../../core/settings/ids';
import { RouteNames } from '../../shell/RouteNames';
import { dialogs } from '../../ui/dialogs/dialogs';
import { Snackbar } from '../../ui/dialogs/Snackbar';
import { queryClient } from '../../ui/lists/queryClient';
import { SkillScreenView } from './SkillScreenView';

const server = fakeServer();
const Stack = createStackNavigator();
const changed = vi.fn();
const events = ['refreshSkillList', 'refreshLearningProgressWidget'] as const;

const signIn = (appEntitlements: object = {}) =>
  signInWith(
    { [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements } },
    { userId: 7, isSelfServiceEnabled: () => true, getSPOCURL: () => '', isSPOCClient: () => false },
  );
beforeEach(() => {
  signIn();
  server.answer('getSkillDetailsSummaryForLearner', []);
  for (const event of events) AppEvents.bind(event, changed);
});
afterEach(() => {
  for (const event of events) AppEvents.unbind(event, changed);
  queryClient.clear();
  vi.restoreAllMocks();
  changed.mockReset();
});

const details = (more: object = {}) => ({
  skill: { skillId: 5, name: 'Knots', programName: 'At sea' },
  modulesCount: 1,
  isSelfEnrolled: true,
  userSkillRoleName: 'Deck/Hand',
  ...more,
});

const draw = (params: object = {}) =>
  render(
    <NavigationContainer
      initialState={{
        routes: [
          { name: RouteNames.HOME_VIEW },
          { name: 'Before' },
          { name: 'Skill', params: { skillId: 5, ...params } },
        ],
      }}
    >
      <Stack.Navigator screenOptions={{ animation: 'none', headerShown: false }}>
        <Stack.Screen name={RouteNames.HOME_VIEW}>{() => <Text>home</Text>}</Stack.Screen>
        <Stack.Screen name="Before">{() => <Text>the list before</Text>}</Stack.Screen>
        <Stack.Screen name="Skill" component={SkillScreenView as any} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
/** Presses the button `text` in the next dialog. */
const answerWith = (text: string) =>
  vi.spyOn(dialogs, 'show').mockImplementation(({ buttons }) => {
    buttons?.find((button) => button.text === text)?.onPress?.();
  });

it('removes learners from a skill that they chose themselves only once the server has agreed', async () => {
  server.answer('getSkillDetailsById/5/2', details());
  server.refuse('unmapParticipantFromSkill');
  answerWith('Yes');
  draw();
  const link = await screen.findByTestId('skill-unenroll');
  fireEvent.click(link);
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  expect(changed).not.toHaveBeenCalled();

  // Nobody knows whether this has worked.
  server.isOffline = true;
  fireEvent.click(link);
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(2));
  expect(changed).toHaveBeenCalledTimes(2);
  server.isOffline = false;
  changed.mockClear();

  server.answer('unmapParticipantFromSkill/5/7/Deck%2FHand', {});
  fireEvent.click(link);
  await waitFor(() => expect(screen.queryByText('Knots')).toBeNull());
  expect(changed).toHaveBeenCalledTimes(2);
});

it('asks to wait while the server is slow to take the learner out of a skill', async () => {
  server.answer('getSkillDetailsById/5/2', details());
  server.answer('unmapParticipantFromSkill', new Promise(() => {}));
  answerWith('Yes');
  draw();
  const link = await screen.findByTestId('skill-unenroll');
  vi.useFakeTimers();
  fireEvent.click(link);
  await act(() => vi.advanceTimersByTimeAsync(1500));
  vi.useRealTimers();
  expect(Snackbar.isShown('Please wait…')).toBe(true);
});

it('says that a skill no longer exists, and leads home', async () => {
  server.answer('getSkillDetailsById/5/2', {});
  answerWith('Ok');
  draw();
  await waitFor(() => expect(screen.queryByTestId('header-back')).toBeNull());
  expect(screen.queryByText('the list before')).toBeNull();
  expect(changed).toHaveBeenCalledTimes(2);
});

it.each([
  ['goes back to where it was opened', {}, true],
  ['leads home after a link', { isDeepLinking: true }, false],
])('%s', async (_what, params, isBefore) => {
  server.refuse('getSkillDetailsById');
  draw(params);
  fireEvent.click(await screen.findByTestId('header-back'));
  await waitFor(() => expect(screen.queryByTestId('header-back')).toBeNull());
  expect(screen.queryByText('the list before') !== null).toBe(isBefore);
});

it.each([
  ['what there is to explore', { exploreEnabled: true }, 'Explore'],
  ['the information, where nothing can be explored', { exploreEnabled: false }, 'Info'],
])('opens a skill without modules on a certain tab, with %s', async (_what, settings, label) => {
  signIn({ isExploreAvailable: settings.exploreEnabled, ...settings });
  server.answer('getSkillDetailsById/5/2', details({ modulesCount: 0 }));
  draw();
  const tabs = await screen.findAllByRole('tab');
  const active = tabs.find((tab) => tab.getAttribute('aria-selected') === 'true');
  expect(active?.textContent).toBe(label);
});

it('stays on the explore tab after the learner has enrolled in a first module there', async () => {
  signIn({ isExploreAvailable: true, exploreEnabled: true });
  server.answer('getAllProviders', []);
  server.answer('nlpsearch', {
    results: [{ moduleId: 1, name: 'Hitches' }],
    totalRecordsCount: 1,
    facets: [{ fieldName: 'LANGUAGES', options: [{ label: 'French', value: 'fr', count: 3 }] }],
  });
  server.answer('getSkillDetailsById/5/2', details({ modulesCount: 0 }));
  draw();
  const bar = await screen.findByTestId('skill-filter-bar');
  server.answer('getSkillDetailsById/5/2', details({ modulesCount: 1 }));
  await act(async () => fireRefreshEvents('enrolled'));
  await screen.findByText(/At sea.* 1 /);
  // There is no "Sort" button: only the information tab can be sorted.
  expect(bar.textContent).toBe('Filter');
});

it.each(['lostModule', 'foundGone'] as const)('counts its modules again after “%s”', async (change) => {
  server.answer('getSkillDetailsById/5/2', details({ modulesCount: 12 }));
  draw();
  await screen.findByText(/At sea.* 12 /);
  server.answer('getSkillDetailsById/5/2', details({ modulesCount: 11 }));
  await act(async () => fireRefreshEvents(change));
  await screen.findByText(/At sea.* 11 /);
});

it('can be filtered while its modules are sorted anew', async () => {
  server.answer('getSkillDetailsById/5/2', details());
  server.answer('getSkillDetailsSummaryForLearner', [{ moduleId: 1, name: 'Hitches', moduleType: 1 }]);
  draw();
  const press = async (text: string | RegExp) => fireEvent.click(await screen.findByText(text));
  await press('Sort');
  const settle = server.hold('getSkillDetailsSummaryForLearner');
  await press('Due date');
  await waitFor(() => expect(screen.queryByText('Hitches')).toBeNull());
  await press('Filter');
  expect(await screen.findByText('Apply')).toBeTruthy();
  await act(() => settle([]));
});
