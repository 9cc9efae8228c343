import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { session } from '../core/session/session';
import { LogHelper } from '../core/telemetry/LogHelper';
import { logFailure } from './logFailure';

fakeServer();

it('leaves out what gets lost while the device is offline, but no other fault', () => {
  const log = vi.spyOn(LogHelper, 'logError').mockResolvedValue();
  const lost = [
    new TypeError('Failed to fetch'),
    new TypeError('Importing a module script failed.'),
    Object.assign(new Error('See status'), { status: { category: 'PNNetworkIssuesCategory' } }),
    { status: 0, statusText: 'Load failed', responseText: '' },
  ];
  const fault = new TypeError('x is undefined');
  for (const failure of [...lost, fault]) logFailure('Quiz', failure);
  expect(log).toHaveBeenCalledTimes(5);
  log.mockClear();
  session.setOnlineStatus(false);
  for (const failure of [...lost, fault]) logFailure('Quiz', failure);
  expect(log.mock.calls).toEqual([[{ componentName: 'Quiz', error: fault }]]);
});
