import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, it } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { queryClient } from '../../ui/lists/queryClient';
import { MyWalletView } from './MyWalletView';

const server = fakeServer();
const open = () => render(<MyWalletView navigation={fakeNavigation()} route={{ key: 'a', name: 'a' }} />);

beforeEach(() => {
  queryClient.clear();
  signInWith({}, { getLearningWalletConfig: {}, updateWalletBalance: () => undefined });
  server.answer('getMonthlyLearningWalletReport', []);
  server.answer('getLearnerWalletHighlights', { closingBalance: 250, debit: 10 });
});

it('shows the coins that are left after a module was bought', async () => {
  open();
  await screen.findByText('250');
  server.answer('getLearnerWalletHighlights', { closingBalance: 40, debit: 220 });
  act(() => fireRefreshEvents('enrolled'));
  await screen.findByText('40');
});

it('asks for balance and month at once, and for both again after a failure', async () => {
  const asked = () =>
    server
      .lines()
      .map((line) => /get\w+/.exec(line)?.[0])
      .sort();
  const both = ['getLearnerWalletHighlights', 'getMonthlyLearningWalletReport'];
  const fail = server.hold('getLearnerWalletHighlights');
  open();
  await waitFor(() => expect(asked()).toEqual(both));
  await fail(new Response('', { status: 500 }));
  server.answer('getLearnerWalletHighlights', { closingBalance: 250, firstTransactionDate: '2024-01-31' });
  server.answer('getMonthlyLearningWalletReport', [{ moduleEnrollmentRecords: [{ moduleName: 'Welding' }] }]);
  server.sent.length = 0;
  fireEvent.click(await screen.findByRole('button', { name: 'Try again' }));
  await screen.findByText('250');
  await screen.findByText('Welding');
  expect(asked()).toEqual(both);
});
