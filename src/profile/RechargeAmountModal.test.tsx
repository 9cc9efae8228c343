import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { signInWith } from '../../test/signInWith';
import type { ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import { RechargeAmountModal } from './RechargeAmountModal';

const server = fakeServer();

const open = async () => {
  signInWith({}, { firstName: 'Ann', lastName: 'Li' });
  const box: { current: ModalBoxHandle | null } = { current: null };
  const onRedirect = vi.fn();
  render(
    <RechargeAmountModal
      forwardedRef={box}
      close={() => box.current?.close()}
      onClosed={vi.fn()}
      onRedirect={onRedirect}
    />,
  );
  act(() => box.current?.open());
  return { box, onRedirect };
};
const type = async (value: string) =>
  fireEvent.change(await screen.findByTestId('recharge-amount'), { target: { value } });
const proceed = () => fireEvent.click(screen.getByText('Proceed'));

it('accepts only a number above 0', async () => {
  server.answer('redirecttopayment', { redirectUrl: 'https://pay.test/' });
  const { onRedirect } = await open();
  for (const text of ['', ' ', 'ten', '0', '-5', '1e9', '1,250', '1,2,5', '٠']) {
    await type(text);
    proceed();
  }
  expect(server.sent).toEqual([]);
  await type('12.50');
  proceed();
  await waitFor(() => expect(onRedirect).toHaveBeenCalledWith('https://pay.test/', '12.50'));
});

it.each(['12,50', '١٢٫٥٠', '١٢,٥٠', ' 12.50 '])(
  'reads %s as number pads of other languages write it',
  async (text) => {
    server.answer('redirecttopayment', { redirectUrl: 'https://pay.test/' });
    const { onRedirect } = await open();
    await type(text);
    proceed();
    await waitFor(() => expect(onRedirect).toHaveBeenCalledWith('https://pay.test/', '12.50'));
    expect(server.bodyOf('redirecttopayment').Amount).toBe('12.50');
  },
);

it.each([
  ['in the words of the server', { message: 'Above your limit' }, 'Above your limit'],
  ['in its own words, where there are none', { errorCode: 7 }, 'payment'],
])('reports a refusal %s', async (_, body, text) => {
  server.refuse('redirecttopayment', 400, body);
  await open();
  await type('12');
  proceed();
  await waitFor(() => expect(server.showSnackbar).toHaveBeenCalledTimes(1));
  expect(server.showSnackbar.mock.calls[0][0].text).toContain(text);
});

it('leaves alone whoever has closed the box, and opens the payment page for their next try', async () => {
  const late = server.hold('redirecttopayment');
  const { box, onRedirect } = await open();
  await type('12');
  proceed();
  act(() => box.current?.close());
  await waitFor(() => expect(screen.queryByText(/payment page/)).toBeNull());
  act(() => box.current?.open());
  await act(() => late({ redirectUrl: 'https://late.test/' }));
  server.answer('redirecttopayment', { redirectUrl: 'https://pay.test/' });
  fireEvent.click(await screen.findByText('Proceed'));
  await waitFor(() => expect(onRedirect).toHaveBeenCalledTimes(1));
  expect(onRedirect).toHaveBeenCalledWith('https://pay.test/', '12');
});
