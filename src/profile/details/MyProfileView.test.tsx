import { act, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { configureStore } from '../../shell/store/configureStore';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { MyProfileView } from './MyProfileView';

vi.mock('../../ui/useLeaveConfirmation', async (load) => ({
  ...(await load<object>()),
  useLeaveConfirmation: () => () => undefined,
}));
const server = fakeServer();

it('keeps asking for a new password that has to be chosen when a notification is tapped, also one that leads here', async () => {
  const no = () => false;
  signInWith({}, { userId: 5, disableProfileEdit: no, disablePasswordChange: no, isPasswordSalted: no });
  server.answer('getUserInfo', { userId: 5, firstName: 'Mila', password: 'QQ==' });
  const navigation = fakeNavigation({ setParams: () => undefined });
  const store = configureStore();
  const draw = (params: object) => (
    <Provider store={store}>
      <MyProfileView navigation={navigation} route={{ key: 'a', name: 'a', params }} />
    </Provider>
  );
  const { rerender } = render(draw({ isInitialPasswordReDirect: true }));
  await screen.findByTestId('new-password');
  act(() => AppEvents.fire('screen:makeRoom'));
  rerender(draw({ canBeginFaceCaptureDirectly: true }));
  await act(() => new Promise((resolve) => setTimeout(resolve, 500)));
  expect(screen.getByTestId('new-password')).toBeTruthy();
});
