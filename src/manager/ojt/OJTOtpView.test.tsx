import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { RouteNames } from '../../shell/RouteNames';
import { OJTOtpView } from './OJTOtpView';
import { OTPVerificationSuccess } from './OTPVerificationSuccess';

vi.mock('@react-navigation/native', async (load) => ({
  ...(await load<object>()),
  useIsFocused: () => true,
}));

const server = fakeServer({ ojtMicroServiceApiUrl: 'https://ojt.test/' });
beforeEach(() => signInWith({}));

test('a code can be corrected; the right one for the end leads to the result', async () => {
  const told: string[] = [];
  for (const name of ['peopleEvaluation:refresh', 'refreshOjtList'] as const) {
    AppEvents.bind(name, () => told.push(name));
  }
  const navigation = { setParams: vi.fn(), replace: (name: string) => told.push(name) };
  const params = { ojt: { id: 5, evaluateeId: 7 }, verificationCodeType: 'CONCLUDE' };
  render(<OJTOtpView navigation={navigation} route={{ key: '', name: '', params } as any} />);
  const field = screen.getByTestId('otp-input') as HTMLInputElement;
  const button = screen.getByTestId('otp-verify');
  const { common, ojt } = CurrentLanguage.Language;

  fireEvent.change(field, { target: { value: '042' } });
  fireEvent.click(button);
  expect(server.sent).toHaveLength(0);
  fireEvent.change(field, { target: { value: '0421' } });
  const answers = [
    [{ result: 'OTHER_TYPE_ALIVE' }, ojt.otherOtpLive],
    [new Response('', { status: 500 }), common.alert.somethingWentWrong],
  ] as const;
  for (const [index, [answer, text]] of answers.entries()) {
    server.answer('CONCLUDE/VERIFY/7', answer);
    fireEvent.click(button);
    await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(index + 1));
    expect(server.showSnackbar.mock.lastCall![0].text).toBe(text);
    await waitFor(() => expect(field.readOnly).toBe(false));
  }
  expect(field.value).toBe('0421');
  expect(server.bodyOf('VERIFY')).toEqual({ code: 421 });

  server.answer('CONCLUDE/VERIFY/7', { result: 'VERIFIED' });
  fireEvent.click(button);
  await waitFor(() => expect(told).toHaveLength(3));
  expect(told).toEqual(['peopleEvaluation:refresh', 'refreshOjtList', RouteNames.OJT_MENTOR_COMPLETED_VIEW]);
});

test('whoever leaves the confirmation early is not brought to the session', () => {
  vi.useFakeTimers();
  const goOn = vi.fn();
  const route = { key: '', name: '', params: { onAnimationComplete: goOn } } as any;
  const { unmount } = render(<OTPVerificationSuccess navigation={{}} route={route} />);
  vi.advanceTimersByTime(2000);
  unmount();
  vi.advanceTimersByTime(2000);
  expect(goOn).not.toHaveBeenCalled();
  render(<OTPVerificationSuccess navigation={{}} route={route} />);
  vi.advanceTimersByTime(3000);
  expect(goOn).toHaveBeenCalledTimes(1);
  vi.useRealTimers();
});
