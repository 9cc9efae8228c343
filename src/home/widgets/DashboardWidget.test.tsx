import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Text } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { canBringCode, restart } from '../../platform/restart';
import { registerFeatures } from '../../shell/registry';
import { DashboardWidget } from './DashboardWidget';

vi.mock('../../platform/restart', () => ({
  restart: vi.fn(),
  canBringCode: vi.fn(async () => true),
  hasNewVersion: async () => false,
}));

const load = vi.fn();
const findRetry = () => screen.findByRole('button', { name: 'Try again' });

beforeEach(() => {
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      observe() {}
      disconnect() {}
    },
  );
  signInWith({});
  load.mockReset().mockRejectedValueOnce(new Error('No connection'));
  registerFeatures([{ widgets: { trending: { load: () => load() } } }]);
  render(
    <DashboardWidget
      item={{ key: 'trending', title: 'What others learn' }}
      hasBeenSeen
      onSeen={() => undefined}
      onMeasure={() => undefined}
      navigation={{} as any}
      route={{} as any}
    />,
  );
});

it('a row whose code could not be loaded keeps its heading, and loads on “Try again”', async () => {
  load.mockResolvedValue(() => <Text>the modules</Text>);
  const retry = await findRetry();
  expect(screen.getByRole('heading', { name: 'What others learn' })).toBeTruthy();
  fireEvent.click(retry);
  await screen.findByText('the modules');
});

it('a row whose code is gone for good restarts the app', async () => {
  load.mockRejectedValue(new Error('A new version has replaced it'));
  fireEvent.click(await findRetry());
  await waitFor(() => expect(canBringCode).toHaveBeenCalled());
  await act(async () => undefined);
  fireEvent.click(await findRetry());
  await waitFor(() => expect(restart).toHaveBeenCalled());
});
