import { fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { LogHelper } from '../../core/telemetry/LogHelper';
import { launchImage } from '../../platform/launchImage';
import { restart } from '../../platform/restart';
import { chooseEdition } from './chooseEdition';
import { Entry } from './Entry';

vi.mock('./chooseEdition', () => ({ chooseEdition: vi.fn() }));
vi.mock('../../platform/restart', () => ({ restart: vi.fn() }));

test('a failed start is logged, and people can try again', async () => {
  const failure = new Error('no room');
  vi.mocked(chooseEdition).mockRejectedValue(failure);
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const log = vi.spyOn(LogHelper, 'logError').mockResolvedValue();
  const uncover = vi.spyOn(launchImage, 'hide');
  render(<Entry />);
  fireEvent.click(await screen.findByRole('button', { name: 'Try again' }));
  expect(restart).toHaveBeenCalledTimes(1);
  await vi.waitFor(() => expect(uncover).toHaveBeenCalled());
  await vi.waitFor(() => expect(log).toHaveBeenCalledWith(expect.objectContaining({ error: failure })));
});
