import { fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, it, vi } from 'vitest';
import { LogHelper } from '../core/telemetry/LogHelper';
import { loadable } from './loadable';

it('logs once that code can’t be loaded, and loads it at the next try', async () => {
  const log = vi.spyOn(LogHelper, 'logError').mockResolvedValue();
  const load = vi.fn(async () => () => <Text>the calendar</Text>);
  load.mockRejectedValueOnce(new Error('No such file'));
  const Screen = loadable(load);
  render(<Screen />);
  fireEvent.click(await screen.findByRole('button', { name: 'Try again' }));
  await screen.findByText('the calendar');
  expect(log.mock.calls).toMatchObject([[{ componentName: 'App code' }]]);
});
