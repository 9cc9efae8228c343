import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { AppEvents } from '../../../core/events/AppEvents';
import { LearnerModule } from '../../../models/module/LearnerModule';
import { AppAlert } from '../../../ui/dialogs/AppAlert';
import { useLeaveBatch } from './useLeaveBatch';

const server = fakeServer();
beforeEach(() => signInWith({}, { userId: 7 }));

async function leave(audienceMeta: object) {
  const show = vi.spyOn(AppAlert, 'show').mockImplementation(() => {});
  const onLeft = vi.fn();
  const module = new LearnerModule({
    moduleId: 5,
    batchInfo: { batchId: 1 },
    audienceMeta: JSON.stringify(audienceMeta),
  });
  const { result } = renderHook(() => useLeaveBatch(module, onLeft));
  act(() => result.current.unEnrollLearnerConfirmation());
  await act(async () => show.mock.calls[0][0].onPositive?.());
  expect(result.current.isLeaving).toBe(false);
  expect(server.showSnackbar).toHaveBeenCalledTimes(1);
  return onLeft;
}

it.each([
  ['the module', { batchId: 1 }, 'unEnrollLearner', { moduleId: 5, participantId: 7 }],
  [
    'only this one of several batches',
    { batchId: 1, additionalBatches: [{ batchId: 2 }] },
    'removeClassroomModuleAudiences',
    { moduleId: 5, batchId: 1, classRoomAudiences: [{ UserId: 7 }] },
  ],
])('leaves %s', async (_, audienceMeta, path, body) => {
  server.answer('', { status: true });
  expect(await leave(audienceMeta)).toHaveBeenCalledTimes(1);
  expect(server.sent).toMatchObject([{ path: `api/module/${path}`, body }]);
});

it('reloads what shows the class if no reply says whether the learner has left', async () => {
  const reload = vi.fn();
  AppEvents.bind('refreshTodo', reload);
  server.answer('unEnrollLearner', () => Promise.reject(new TypeError('Failed to fetch')));
  expect(await leave({ batchId: 1 })).not.toHaveBeenCalled();
  AppEvents.unbind('refreshTodo', reload);
  expect(reload).toHaveBeenCalledTimes(1);
});

it.each([
  ['stays when the server refuses', { status: false }, true, 0],
  ['stays after a bare "false"', 'false', true, 0],
  ['has left when "false" only means that they were out already', 'false', false, 1],
])('the learner %s', async (_, reply, isEnrolledAlready, times) => {
  server.answer('unEnrollLearner', reply);
  server.answer('getSharedModuleForExploration', { moduleData: { isEnrolledAlready } });
  expect(await leave({ batchId: 1 })).toHaveBeenCalledTimes(times);
});
