import { fireEvent, render, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { LogHelper } from '../../core/telemetry/LogHelper';
import { buildSettings } from '../../platform/buildSettings';
import { launchImage } from '../../platform/launchImage';
import { restart } from '../../platform/restart';
import { updates } from '../../platform/updates';
import { chooseEdition } from './chooseEdition';
import { Entry } from './Entry';

vi.mock('./chooseEdition', () => ({ chooseEdition: vi.fn() }));
vi.mock('./LaunchScreen', () => ({
  LaunchScreen: () => {
    throw new Error('in a pop-up');
  },
}));
vi.mock('../../platform/restart', () => ({ restart: vi.fn() }));

afterEach(() => {
  vi.restoreAllMocks();
  vi.clearAllMocks();
  buildSettings.UPDATE_URL = '';
});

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

test('a fault in the running app, outside its screens, leaves a way to start again', async () => {
  vi.mocked(chooseEdition).mockResolvedValue(null);
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const log = vi.spyOn(LogHelper, 'logError').mockResolvedValue();
  render(<Entry />);
  fireEvent.click(await screen.findByRole('button', { name: 'Try again' }, { timeout: 5000 }));
  expect(restart).toHaveBeenCalledTimes(1);
  await vi.waitFor(() => expect(log).toHaveBeenCalledTimes(1));
});

test.each([
  { isNewer: true, applied: 1, restarted: 0 },
  { isNewer: false, applied: 0, restarted: 1 },
])('a release that fails at its start gives way to a newer one: $isNewer', async (expected) => {
  buildSettings.UPDATE_URL = 'https://updates.test';
  vi.mocked(chooseEdition).mockRejectedValue(new Error('faulty release'));
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.spyOn(updates, 'check').mockResolvedValue(expected.isNewer ? { label: 'v2', isMandatory: false } : null);
  vi.spyOn(updates, 'download').mockResolvedValue();
  const apply = vi.spyOn(updates, 'apply').mockResolvedValue();
  render(<Entry />);
  fireEvent.click(await screen.findByRole('button', { name: 'Try again' }));
  await vi.waitFor(() => expect(apply.mock.calls.length + vi.mocked(restart).mock.calls.length).toBe(1));
  expect(apply).toHaveBeenCalledTimes(expected.applied);
  expect(restart).toHaveBeenCalledTimes(expected.restarted);
});
