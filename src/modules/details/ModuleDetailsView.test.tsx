import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { provideNotices } from '../../core/notices';
import { session } from '../../core/session/session';
import { ApplicationSettingId as Id } from '../../core/settings/ids';
import { ModuleDetailsView } from './ModuleDetailsView';

const showAlert = vi.fn();
let sent: string[];
let replies: Record<string, unknown>;

beforeEach(() => {
  vi.clearAllMocks();
  sent = [];
  replies = {};
  session.setApiUrl({ apiUrl: 'https://api.test/' });
  signInWith({ [Id.CLIENT_ENTITLEMENTS]: { appEntitlements: { isVersionEnabled: true } } }, { userId: 7 });
  provideNotices({ showAlert, showSnackbar: vi.fn() });
  vi.stubGlobal('fetch', async (url: string) => {
    const path = url.split('/api/module/')[1];
    sent.push(path);
    return new Response(JSON.stringify(replies[path] ?? []));
  });
});
afterEach(() => {
  provideNotices(null);
  vi.unstubAllGlobals();
});

const Stack = createStackNavigator();
const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};
const draw = (params: object) =>
  render(
    <SafeAreaProvider initialMetrics={metrics}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="Details" component={ModuleDetailsView as any} initialParams={params} />
        </Stack.Navigator>
      </NavigationContainer>
    </SafeAreaProvider>,
  );

const pathOf = (moduleId: number) => `getSharedModuleForExploration/${moduleId}?isJourneyMode=false`;
const moduleData = (moduleId: number, versionNumber: number) => ({
  moduleData: { moduleId, moduleType: 1, name: `Knots ${versionNumber}`, versionNumber },
});

it('asks for nothing without a module', () => {
  draw({ moduleData: {} });
  expect(screen.getByText('Nothing to show yet')).toBeTruthy();
  expect(sent).toEqual([]);
});

it('says why a module is closed to the learner, and does not go on loading', async () => {
  replies[pathOf(5)] = { errorCode: 2 };
  draw({ moduleData: { moduleId: 5 } });
  await screen.findByText('Try again');
  expect(showAlert).toHaveBeenCalledTimes(1);
});

it('shows another version of a module that was found by a search', async () => {
  replies[pathOf(5)] = moduleData(5, 2);
  replies[pathOf(4)] = moduleData(4, 1);
  replies['5/versions?isLearnerSearchView=true'] = [
    { versionNumber: 2, versionName: '2.0', moduleId: 5 },
    { versionNumber: 1, versionName: '1.0', moduleId: 4 },
  ];
  draw({ moduleData: { moduleId: 5 }, isFromSearch: true });
  fireEvent.click(await screen.findByText('Version 2.0'));
  const offered = await screen.findAllByRole('radio');
  expect(offered.map(({ textContent }) => textContent)).toEqual(['1.0', '2.0']);
  fireEvent.click(offered[0]);
  await screen.findByText('Loading details…');
  await screen.findByText('Knots 1');
  await waitFor(() => expect(screen.getByText('Version 1.0')).toBeTruthy());
});
