import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { expect, it, vi } from 'vitest';
import { fakeStack } from '../../../../test/fakeStack';
import { signInWith } from '../../../../test/signInWith';
import { toModule } from '../../../modules/cards/toModule';
import { RouteNames } from '../../../shell/RouteNames';
import { CoachingForm } from './CoachingForm';

const form = vi.hoisted(() => ({ isAsked: false }));
vi.mock('../../../ui/useLeaveConfirmation', async (load) => ({
  ...(await load<object>()),
  useLeaveConfirmation: (hasInput: boolean) => {
    form.isAsked = hasInput;
    return () => {};
  },
}));

const frame = { x: 0, y: 0, width: 390, height: 844 };
const insets = { top: 0, bottom: 0, left: 0, right: 0 };

it('asks before a new coaching is left only while it holds something, on later visits, too', () => {
  signInWith({}, { userId: 2 });
  const open = () => {
    const { navigation, params } = fakeStack('HomeView', RouteNames.COACHING_CREATION_VIEW);
    const loaded = { saved: null, trainerAddedCoachingSets: [], moduleMapping: [], primaryCoachingSets: [] };
    const { unmount } = render(
      <SafeAreaProvider initialMetrics={{ insets, frame }}>
        <CoachingForm
          navigation={navigation}
          reporteeItem={{ userId: 7, userName: 'Anna' }}
          isUpdate={false}
          loaded={loaded}
        />
      </SafeAreaProvider>,
    );
    return { params, unmount };
  };
  const { params, unmount } = open();
  fireEvent.click(screen.getByText(/^Add /));
  const { setModulesList } = params();
  act(() => setModulesList([toModule({ moduleId: 5 })]));
  expect(form.isAsked).toBe(true);
  act(() => setModulesList([]));
  expect(form.isAsked).toBe(false);
  unmount();
  open();
  expect(form.isAsked).toBe(false);
});
