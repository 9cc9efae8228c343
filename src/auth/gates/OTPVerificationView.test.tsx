import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { beforeEach, expect, test, vi } from 'vitest';
import { AppHelper } from '../../core/AppHelper';
import type { AppUser } from '../../core/session/types';
import { StorageHelper } from '../../core/storage/StorageHelper';
import * as session from '../../shell/session/logOutFromApp';
import { configureStore } from '../../shell/store/configureStore';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import * as requests from './mobileNumberRequests';
import { OTPVerificationView } from './OTPVerificationView';
import { spreadCode } from './spreadCode';

const settings = vi.hoisted(() => ({
  otpLength: 4,
  canShowTermsAndConditions: true,
  canShowTermsAndConditionsAlways: false,
  listForScreenshots: { locked: [], unlocked: [] },
  statusBarTheme: '',
}));
vi.mock('../../core/settings/ApplicationSettingsHelper', () => ({ ApplicationSettingsHelper: settings }));
vi.mock('@react-navigation/native', async (load) => ({
  ...(await load<object>()),
  useIsFocused: () => true,
}));

const user = { userId: 9, userStatus: 1, mobileNumber: '+49 1555 000001' };
const navigation = fakeNavigation({ replace: vi.fn(), navigate: vi.fn() });

const edges = { top: 0, bottom: 0, left: 0, right: 0 };

const draw = () =>
  render(
    <SafeAreaProvider initialMetrics={{ insets: edges, frame: { x: 0, y: 0, width: 390, height: 844 } }}>
      <Provider store={configureStore()}>
        <OTPVerificationView
          navigation={navigation}
          route={{ key: '', name: '', params: { authenticatedUser: user } }}
        />
      </Provider>
    </SafeAreaProvider>,
  );

const press = (name: string) => act(async () => fireEvent.click(screen.getByRole('button', { name })));
const type = (id: string, value: string) =>
  act(async () => fireEvent.change(screen.getByTestId(id), { target: { value } }));

beforeEach(() => {
  AppHelper.setAppUser(user as AppUser);
});

test.each([
  ['a new character in place of the old one', ['1', '', '', ''], 0, '13', ['3', '', '', '']],
  ['the same character again', ['1', '', '', ''], 0, '11', ['1', '', '', '']],
  ['a whole code from a message', ['', '', '', ''], 2, '2468', ['2', '4', '6', '8']],
  ['a part of a code', ['2', '', '', ''], 1, '46', ['2', '4', '6', '']],
  ['a cleared box', ['2', '4', '', ''], 1, '', ['2', '', '', '']],
])('the boxes for the code take %s', (_, boxes, index, text, expected) => {
  expect(spreadCode(boxes, index, text)).toEqual(expected);
});

test('when no code could be sent, people read why and can correct the number', async () => {
  vi.spyOn(requests, 'sendOTP').mockRejectedValue({ type: 'error', message: 'No such number.' });
  draw();
  await press('Send code');
  expect(screen.getByText('No such number.')).toBeTruthy();
  const field = screen.getByTestId('otp-mobile-number') as HTMLInputElement;
  expect([field.readOnly, field.value]).toEqual([false, '491555000001']);
  await type('otp-mobile-number', '+٤٩ 155 5010109');
  expect(field.value).toBe('491555010109');
  await type('otp-mobile-number', '49155500000');
  expect(screen.getByRole('button', { name: 'Send code' }).getAttribute('aria-disabled')).toBe('true');
});

test('a right code proves the number, also when it is saved only at the second try, and the terms come next', async () => {
  vi.spyOn(requests, 'sendOTP').mockResolvedValue({});
  const verify = vi.spyOn(requests, 'verifyOTP').mockRejectedValueOnce({ message: 'Wrong code.' });
  const save = vi.spyOn(requests, 'updateMobileNumberToProfile').mockResolvedValue();
  save.mockRejectedValueOnce(undefined);
  draw();
  await press('Send code');
  const firstBox = screen.getByTestId('otp-box-1');
  firstBox.focus();
  await type('otp-box-1', '1357');
  // Otherwise, the keyboard would stay open and cover the button.
  expect(document.activeElement).not.toBe(firstBox);
  await press('Verify');
  expect(screen.getByText('Wrong code.')).toBeTruthy();
  expect((screen.getByTestId('otp-box-1') as HTMLInputElement).value).toBe('');

  verify.mockResolvedValueOnce({}).mockRejectedValue({ message: 'Used code.' });
  await type('otp-box-1', '٢٤ ۶۸');
  await press('Verify');
  expect(verify).toHaveBeenLastCalledWith('2468');
  await type('otp-box-1', '2468');
  await press('Verify');
  expect(save).toHaveBeenCalledWith(user.userId, '491555000001');
  expect(await StorageHelper.getItemOrNull(`${StorageHelper.keys.keyOtp}9`)).toBe('1');
  expect(navigation.replace).toHaveBeenCalledWith('TermsAndConditions', {});
});

test('a number that was given up is not saved when its code turns out right', async () => {
  vi.spyOn(requests, 'sendOTP').mockResolvedValue({});
  let judge = (_: object) => {};
  vi.spyOn(requests, 'verifyOTP').mockReturnValue(new Promise((resolve) => (judge = resolve)));
  const save = vi.spyOn(requests, 'updateMobileNumberToProfile').mockResolvedValue();
  save.mockClear();
  vi.spyOn(AppAlert, 'show').mockImplementation(({ onNegative }) => onNegative?.());
  draw();
  await press('Send code');
  await type('otp-box-1', '2468');
  await press('Verify');
  await press('Go back');
  await act(async () => judge({}));
  expect(save).not.toHaveBeenCalled();
  expect(screen.getByTestId('otp-mobile-number')).toBeTruthy();
});

test('whoever has no number that fits can sign out, and keeps what was typed if that fails', async () => {
  const logOut = vi.spyOn(session, 'logOutFromApp').mockRejectedValueOnce(false).mockResolvedValueOnce(true);
  draw();
  await type('otp-mobile-number', '6581234567');
  await press('Go back');
  expect((screen.getByTestId('otp-mobile-number') as HTMLInputElement).value).toBe('6581234567');
  await press('Go back');
  expect(logOut).toHaveBeenCalledTimes(2);
  expect(navigation.replace).toHaveBeenLastCalledWith('LoginView', { isLogOutFromApp: true });
});
