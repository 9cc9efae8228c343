import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { beforeEach, expect, test, vi } from 'vitest';
import { LoginViewStates } from '../../shell/store/actionTypes';
import { configureStore } from '../../shell/store/configureStore';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import * as completion from '../onAuthenticationComplete';
import { TwoFactorAuthenticationApiHelper as api } from '../passwords/requests';
import { OTPView } from './OTPView';
import type { OtpStepParams } from './useOtpStep';

vi.mock('@react-navigation/native', async (load) => ({
  ...(await load<object>()),
  useIsFocused: () => true,
}));

const navigation = fakeNavigation({ replace: vi.fn() });
const authResponse = {
  authenticatedUser: {},
  intermediateToken: 'step',
  availableAdditionalAuthSteps: [{ authStepType: 1, additionalConfig: { allowedRetryCount: 1 } }],
};
const answer = { accessToken: 'a', authenticatedUser: { contexts: '[2]' } };
const edges = { top: 0, bottom: 0, left: 0, right: 0 };

async function draw(params: Partial<OtpStepParams> = {}) {
  render(
    <Provider store={configureStore()}>
      <SafeAreaProvider initialMetrics={{ insets: edges, frame: { x: 0, y: 0, width: 390, height: 844 } }}>
        <OTPView navigation={navigation} route={{ key: '', name: '', params: { authResponse, ...params } }} />
      </SafeAreaProvider>
    </Provider>,
  );
  await act(async () => {});
}

async function enter(code: string) {
  await act(async () => fireEvent.change(screen.getByTestId('otp-input'), { target: { value: code } }));
  await act(async () => fireEvent.click(screen.getByTestId('otp-verify')));
}

const leftWith = () => navigation.replace.mock.lastCall;

beforeEach(() => {
  navigation.replace.mockClear();
  vi.spyOn(api, 'sendOtp').mockResolvedValue({ type: 'success', maskedEmailAddress: 'a•••@x.org' });
  vi.spyOn(api, 'verifyingOtp').mockResolvedValue({ data: 'ref', hasSession: false });
  vi.spyOn(api, 'finalizeAuthentication').mockResolvedValue(answer);
});

test('a right code completes the sign-in with its request', async () => {
  const complete = vi.spyOn(completion, 'onAuthenticationComplete').mockResolvedValue();
  const request = { moduleId: '7' };
  await draw({ request });
  expect(screen.getByText(/a•••@x\.org/)).toBeTruthy();
  await enter('2468');
  expect(complete.mock.lastCall?.slice(0, 3)).toEqual([answer, navigation, request]);
});

test.each([
  ['٢٤٦٨', true, '2468'],
  ['۲۴۶۸', true, '2468'],
  ['२४६८', true, '2468'],
  ['２４６８', true, '2468'],
  ['24 68', true, '2468'],
  ['a٢ b٤', false, 'a2b4'],
])('reads the code %s', async (written, isNumericOnly, code) => {
  const steps = [{ authStepType: 1, additionalConfig: { isNumericOnly } }];
  await draw({ authResponse: { ...authResponse, availableAdditionalAuthSteps: steps } as never });
  await enter(written);
  expect(api.verifyingOtp).toHaveBeenLastCalledWith(code, 'step');
});

test.each([
  ['in a recovery', { isForgotCredentials: true }],
  ['before a first password', { authResponse: { ...authResponse, initialPasswordSetup: 1 } }],
])('%s a right code leads to the new password', async (_, params) => {
  await draw(params);
  await enter('2468');
  expect(leftWith()).toEqual([
    'LoginView',
    expect.objectContaining({
      loginViewState: LoginViewStates.RESET_PASSWORD,
      encryptedString: 'ref',
      intermediateAccessToken: 'step',
    }),
  ]);
});

test('wrong codes can be corrected until the limit is passed', async () => {
  vi.spyOn(api, 'verifyingOtp').mockRejectedValue(undefined);
  await draw();
  await enter('1111');
  expect(leftWith()).toBeUndefined();
  expect((screen.getByTestId('otp-input') as HTMLInputElement).value).toBe('1111');
  await enter('2222');
  expect(leftWith()).toEqual(['LoginView', { loginViewState: LoginViewStates.NORMAL, isAutoLogin: false }]);
});

test('failures of the server don’t count as wrong codes', async () => {
  vi.spyOn(api, 'verifyingOtp').mockRejectedValue({ status: 500, statusText: '', responseText: '' });
  await draw();
  for (const _ of [1, 2, 3]) await enter('2468');
  expect(leftWith()).toBeUndefined();
});

test('a code that could not be sent can be asked for again at once; after a refusal the form comes back', async () => {
  vi.spyOn(api, 'sendOtp').mockRejectedValueOnce({ status: 0 }).mockResolvedValue({ type: 'error' });
  const resend = vi.spyOn(api, 'resendOtp').mockResolvedValue();
  await draw();
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Resend code' })));
  expect(resend).toHaveBeenCalledWith('step');

  await draw({ isForgotCredentials: true });
  expect(leftWith()?.[1]).toMatchObject({ loginViewState: LoginViewStates.FORGOT_PASSWORD });
});

test('a completion that fails leads back to the login form, not to another code', async () => {
  vi.spyOn(completion, 'onAuthenticationComplete').mockRejectedValue(new Error('broken'));
  await draw();
  await enter('2468');
  expect(leftWith()?.[1]).toMatchObject({ loginViewState: LoginViewStates.NORMAL });
});

test('the “Go back” link, shown when no more codes are sent, disappears once the session begins', async () => {
  vi.spyOn(api, 'resendOtp').mockRejectedValue({ status: 400 });
  vi.spyOn(api, 'sendOtp').mockRejectedValue({ status: 0 });
  vi.spyOn(completion, 'onAuthenticationComplete').mockReturnValue(new Promise(() => {}));
  await draw();
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Resend code' })));
  expect(screen.getByRole('button', { name: 'Go back' })).toBeTruthy();
  await enter('2468');
  expect(screen.queryByRole('button', { name: 'Go back' })).toBeNull();
});
