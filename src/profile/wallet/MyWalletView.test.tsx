import { act, render, screen } from '@testing-library/react';
import { it } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { MyWalletView } from './MyWalletView';

const server = fakeServer();

it('shows the coins that are left after a module was bought', async () => {
  signInWith({}, { getLearningWalletConfig: {}, updateWalletBalance: () => undefined });
  server.answer('getMonthlyLearningWalletReport', []);
  server.answer('getLearnerWalletHighlights', { closingBalance: 250, debit: 10 });
  render(<MyWalletView navigation={fakeNavigation()} route={{ key: 'a', name: 'a' }} />);
  await screen.findByText('250');
  server.answer('getLearnerWalletHighlights', { closingBalance: 40, debit: 220 });
  act(() => fireRefreshEvents('enrolled'));
  await screen.findByText('40');
});
