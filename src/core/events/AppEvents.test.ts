import { expect, it, vi } from 'vitest';
import { buildSettings } from '../../platform/buildSettings';
import { LogHelper } from '../telemetry/LogHelper';
import { AppEvents } from './AppEvents';

it('a listener that fails is logged, and the others are still called', async () => {
  buildSettings.IS_DEV_MODE = 'false';
  const log = vi.spyOn(LogHelper, 'logError').mockResolvedValue();
  const error = new Error('broken');
  const heard = vi.fn();
  AppEvents.bind('refreshTodo', () => {
    throw error;
  });
  AppEvents.bind('refreshTodo', heard);
  AppEvents.fire('refreshTodo');
  expect(heard).toHaveBeenCalledTimes(1);
  await vi.waitFor(() => expect(log).toHaveBeenCalledWith(expect.objectContaining({ error })));
  buildSettings.IS_DEV_MODE = 'true';
});
