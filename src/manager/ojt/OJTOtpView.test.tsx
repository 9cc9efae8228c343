import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { fakeStack } from '../../../test/fakeStack';
import { signInWith } from '../../../test/signInWith';
import { AppEvents } from '../../core/events/AppEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { RouteNames } from '../../shell/RouteNames';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { OJTOtpView } from './OJTOtpView';
import { OTPVerificationSuccess } from './OTPVerificationSuccess';

const server = fakeServer({ ojtMicroServiceApiUrl: 'https://ojt.test/' });
beforeEach(() => signInWith({}));

test('a wrong code can be corrected; the right one ends the training and opens the result', async () => {
  const told: string[] = [];
  for (const name of ['peopleEvaluation:refresh', 'refreshOjtList'] as const) {
    AppEvents.bind(name, () => told.push(name));
  }
  const stack = fakeStack('OjtTabView', 'OjtOtpView');
  // A notification has opened another screen on top.
  stack.navigation.push('NotificationView');
  const params = { ojt: { id: 5, evaluateeId: 7 }, verificationCodeType: 'CONCLUDE' };
  render(<OJTOtpView navigation={stack.navigation} route={{ key: '', name: '', params } as any} />);
  const field = screen.getByTestId('otp-input') as HTMLInputElement;
  const button = screen.getByTestId('otp-verify');
  const { common, ojt } = CurrentLanguage.Language;

  fireEvent.change(field, { target: { value: '042' } });
  fireEvent.click(button);
  expect(server.sent).toHaveLength(0);
  fireEvent.change(field, { target: { value: '0421' } });
  const answers = [
    [{ status: false, result: 'OTHER_TYPE_ALIVE' }, ojt.otherOtpLive],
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
  const result = RouteNames.OJT_MENTOR_COMPLETED_VIEW;
  await waitFor(() => expect(stack.open()).toEqual(['OjtTabView', result, 'NotificationView']));
  expect(told).toEqual(['peopleEvaluation:refresh', 'refreshOjtList']);
});

test.each([
  ['CONCLUDED', true],
  ['IN_PROGRESS', false],
])('after a refused code, the result opens if the training is over; %s: %s', async (status, isOver) => {
  const stack = fakeStack('OjtTabView', 'OjtOtpView');
  const ojt = { id: 5, evaluateeId: 7 };
  const params = { ojt, verificationCodeType: 'CONCLUDE' };
  render(<OJTOtpView navigation={stack.navigation} route={{ key: '', name: '', params } as any} />);
  server.refuse('CONCLUDE/VERIFY/7', 400);
  const others = [{ ...ojt, evaluateeId: 8, status: 'CONCLUDED' }];
  server.answer('offset=0', { data: others, isTruncated: true });
  server.answer('offset=10', { data: [{ ...ojt, status }], isTruncated: false });
  fireEvent.change(screen.getByTestId('otp-input'), { target: { value: '0421' } });
  fireEvent.click(screen.getByTestId('otp-verify'));
  if (isOver) await waitFor(() => expect(stack.open().at(-1)).toBe(RouteNames.OJT_MENTOR_COMPLETED_VIEW));
  else await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
});

test('leaving the confirmation early does not open the session', () => {
  vi.useFakeTimers();
  const goOn = vi.fn();
  const route = { key: '', name: '', params: { onAnimationComplete: goOn } } as any;
  const { unmount } = render(<OTPVerificationSuccess navigation={fakeNavigation()} route={route} />);
  vi.advanceTimersByTime(2000);
  unmount();
  vi.advanceTimersByTime(2000);
  expect(goOn).not.toHaveBeenCalled();
  render(<OTPVerificationSuccess navigation={fakeNavigation()} route={route} />);
  vi.advanceTimersByTime(3000);
  expect(goOn).toHaveBeenCalledTimes(1);
  vi.useRealTimers();
});
