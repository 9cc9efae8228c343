import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { AppHelper } from '../../core/AppHelper';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { httpClient } from '../../core/requests/httpClient';
import { LogHelper } from '../../core/telemetry/LogHelper';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { ForgotCredentialsView } from './ForgotCredentialsView';

const answer = (body: object | null, ok = true) =>
  ({ ok, status: ok ? 200 : 500, text: JSON.stringify(body), json: () => body }) as any;

const navigation = fakeNavigation({ replace: vi.fn() });
const onCancel = vi.fn();

async function send(value: string) {
  render(<ForgotCredentialsView clientIdentifier="Nordwind" navigation={navigation} onCancel={onCancel} />);
  await act(async () =>
    fireEvent.change(screen.getByTestId('forgot-credentials-input'), { target: { value } }),
  );
  await act(async () => fireEvent.click(screen.getByTestId('forgot-credentials-send')));
}

const bodiesOf = (request: { mock: { calls: any[][] } }) =>
  request.mock.calls.map(([{ body }]) => JSON.parse(body));

beforeEach(() => {
  navigation.replace.mockClear();
  onCancel.mockClear();
  AppSwitchDataHelper.setWhiteLabelAppConfig({ ISSPECIFIC: 'false' });
});

test('finds the tenant first, then asks its server; if a one-time code is due, its screen opens', async () => {
  const reply = { intermediateToken: 't', availableAdditionalAuthSteps: [{ authStepType: 1 }] };
  const request = vi
    .spyOn(httpClient, 'request')
    .mockResolvedValueOnce(answer({ isAuthenticated: true, apiUrl: 'https://api.example/' }))
    .mockResolvedValueOnce(answer(reply));
  await send('\u2068tariq\u2069 ');
  expect(bodiesOf(request)).toEqual([
    { userName: 'tariq', email: '', dbpointer: 'Nordwind' },
    { userName: 'tariq', email: '', clientIdentifier: 'Nordwind' },
  ]);
  const params = { authResponse: reply, isForgotCredentials: true };
  expect(navigation.replace).toHaveBeenCalledWith('OtpView', params);
});

test('an unknown person gets the same answer as a known one', async () => {
  const request = vi.spyOn(httpClient, 'request').mockResolvedValue(answer({ isAuthenticated: false }));
  await send('nobody');
  expect([request.mock.calls.length, onCancel.mock.calls.length]).toEqual([1, 1]);
});

test('what is typed is sent as an e-mail address where only that is asked for', async () => {
  vi.spyOn(AppHelper, 'isGlevo').mockReturnValue(true);
  const request = vi.spyOn(httpClient, 'request').mockResolvedValue(answer({}));
  await send('a@x.org');
  expect(bodiesOf(request)[0]).toMatchObject({ userName: '', email: 'a@x.org' });
});

test('after a failure the form is open again with what was typed', async () => {
  vi.spyOn(httpClient, 'request').mockResolvedValue(answer(null, false));
  const log = vi.spyOn(LogHelper, 'logError').mockResolvedValue();
  await send('mila');
  expect(log.mock.calls).toMatchObject([[{ componentName: 'Sign-in' }]]);
  const field = screen.getByTestId('forgot-credentials-input') as HTMLInputElement;
  expect([field.value, field.readOnly, onCancel.mock.calls.length]).toEqual(['mila', false, 0]);
});

test('an answer after somebody has gone back leads the app to no other server', async () => {
  AppHelper.setApiUrl({ apiUrl: 'https://mine.example/' });
  let find = (_: unknown) => {};
  const request = vi
    .spyOn(httpClient, 'request')
    .mockReturnValueOnce(new Promise<any>((resolve) => (find = resolve)));
  await send('tariq');
  cleanup();
  await act(async () => find(answer({ isAuthenticated: true, apiUrl: 'https://api.example/' })));
  expect(AppHelper.getServerUrl()).toBe('https://mine.example/');
  expect(request).toHaveBeenCalledTimes(1);
});
