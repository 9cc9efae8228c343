import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { AppEvents } from '../../../core/events/AppEvents';
import { refreshEvents } from '../../../core/events/refreshEvents';
import { LearnerModule, type LearnerModuleRecord } from '../../../models/module/LearnerModule';
import { fakeNavigation } from '../../../ui/gallery/fakeNavigation';
import { notifyEnrolled, withOwnEnrolment } from '../../ownEnrolments';
import { useBatchChange } from './useBatchChange';

const CHANGE = 'api/module/selfChangeBatch';
const { NOT_ENROLLED, COMPLETED } = LearnerModule.EnrollmentStatus;

const server = fakeServer();
beforeEach(() => signInWith({}, { userId: 7 }));

function start(record: LearnerModuleRecord = {}) {
  const module = new LearnerModule({
    moduleId: 5,
    moduleType: 4,
    skillId: 9,
    isEnrolledAlready: true,
    batchInfo: { batchId: 1 },
    ...record,
  });
  return renderHook(() => useBatchChange(module, fakeNavigation())).result;
}

const movesSent = () =>
  server.sent
    .filter(({ path }) => path.startsWith(CHANGE))
    .map(({ path, body }) => [body.currentBatchId, body.batchId, path.endsWith('checkOverlaps=true')]);

it('moves on from the batch joined last, and asks before it joins one at the same time as another', async () => {
  const heard: string[] = [];
  vi.spyOn(AppEvents, 'fire').mockImplementation((...[name]) => void heard.push(name));
  server.answer(CHANGE, { status: true });
  const onChanged = vi.fn();
  const result = start();
  await act(() => result.current.enrollToModule({ batchId: 2 }, onChanged));
  expect(heard).toEqual([
    ...refreshEvents.changedBatch.map((event) => (typeof event === 'string' ? event : event[0])),
    'refreshBatchStatus',
  ]);
  const recover = server.answer(CHANGE, { moduleName: 'Knots', batchName: 'May', batchStartDate: '' });
  await act(() => result.current.enrollToModule({ batchId: 3 }, onChanged));
  expect(result.current).toMatchObject({ enrolledBatchId: 2, enrollStatus: NOT_ENROLLED });
  recover();
  await act(async () => server.showAlert.mock.calls[0][0].buttons?.[1].onPress?.());
  expect(movesSent()).toEqual([
    [1, 2, true],
    [2, 3, true],
    [2, 3, false],
  ]);
  expect(onChanged.mock.calls).toEqual([
    [1, 2],
    [2, 3],
  ]);
  expect(result.current).toMatchObject({ enrolledBatchId: 3, enrollStatus: COMPLETED });
});

it('leaves the learner in the new batch, although the server still shows no enrolment at all', async () => {
  notifyEnrolled(5, 1);
  server.answer(CHANGE, { status: true });
  const result = start();
  await act(() => result.current.enrollToModule({ batchId: 2 }));
  const module = new LearnerModule({ moduleId: 5 });
  const shown = withOwnEnrolment({ module, enrollStatus: NOT_ENROLLED, enrolledBatchId: 0 });
  expect(shown).toMatchObject({ enrollStatus: COMPLETED, enrolledBatchId: 2 });
});

it.each([
  [
    'the same batch',
    2,
    [
      [1, 2, true],
      [1, 2, true],
    ],
  ],
  [
    'another batch',
    3,
    [
      [1, 2, true],
      [1, 3, true],
      [2, 3, true],
    ],
  ],
])('after a move whose reply got lost, still moves the learner to %s', async (_, batchId, expected) => {
  const result = start();
  server.isOffline = true;
  await act(() => result.current.enrollToModule({ batchId: 2 }));
  server.isOffline = false;
  server.answer('getModuleWithActivitiesForLearner', { moduleId: 5, batchInfo: { batchId: 2 } });
  server.answer(CHANGE, ({ body }) =>
    body.currentBatchId === 2 ? { status: true } : new Response('{}', { status: 400 }),
  );
  await act(() => result.current.enrollToModule({ batchId }));
  expect(result.current).toMatchObject({ enrolledBatchId: batchId, enrollStatus: COMPLETED });
  expect(movesSent()).toEqual(expected);
});

const inBatches = (batchId: number, ...others: number[]) =>
  JSON.stringify({ batchId, additionalBatches: others.map((id) => ({ batchId: id })) });

it.each([
  ['moves on from the waitlist that an earlier move had reached', [1], [2], [1, 2]],
  ['moves on from the newest of several batches', [1, 8], [2, 8], [1, 2]],
  ['moves nobody who is still in the batch, and in another one', [1, 8], [1, 8], [1]],
  ['leaves the only other batch alone', [1, 8], [8], [1]],
])('after a refusal, %s', async (_, [first, ...more], [own, ...others], left) => {
  const result = start({ audienceMeta: inBatches(first, ...more) });
  const moduleData = { moduleId: 5, batchInfo: { batchId: own }, audienceMeta: inBatches(own, ...others) };
  server.answer('getModuleWithActivitiesForLearner', { errorCode: 4, moduleData });
  server.answer(CHANGE, ({ body }) =>
    body.currentBatchId === 2 ? { status: true } : new Response('{}', { status: 400 }),
  );
  await act(() => result.current.enrollToModule({ batchId: 3 }));
  expect(movesSent()).toEqual(left.map((batchId) => [batchId, 3, true]));
  expect(result.current.enrolledBatchId).toBe(left.length > 1 ? 3 : 1);
});

it.each([
  ['the skill cannot be added', 'mapSpecificSkillsToUser'],
  ['the move fails', CHANGE],
])('keeps the learner’s batch, shows a message and allows another try when %s', async (_, path) => {
  server.answer('', { status: true });
  server.refuse(path);
  const onChanged = vi.fn();
  const result = start();
  await act(() => result.current.enrollToNewSkill(2, onChanged));
  expect(result.current).toMatchObject({ enrolledBatchId: 1, enrollStatus: COMPLETED });
  expect(server.showSnackbar).toHaveBeenCalledTimes(1);
  expect(onChanged).not.toHaveBeenCalled();
});
