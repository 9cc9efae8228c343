import { expect, it } from 'vitest';
import { getEnrolledBatchIds } from './getEnrolledBatchIds';
import { getAllBatchesParticipationLog, getSelectedBatchParticipationLog } from './participationLog';

const json = JSON.stringify;

it.each([
  ['none', null, '', []],
  ['that of the module', { batchId: 1 }, json({ batchId: 2 }), [1]],
  ['that of the enrolment', null, json({ batchId: 2 }), [2]],
  [
    'several',
    { batchId: 2 },
    json({ batchId: 2, additionalBatches: [{ batchId: 3 }, { batchId: 4 }] }),
    [3, 4, 2],
  ],
])('finds the batches of a learner: %s', (_, batchInfo, audienceMeta, ids) => {
  expect(getEnrolledBatchIds({ batchInfo, audienceMeta })).toEqual(ids);
});

it('tells the attendance in each batch apart', () => {
  const text = json({
    batchId: 2,
    attendance: 0,
    additionalParticipationLogs: [{ batchId: 3, attendance: 1 }],
  });
  const attendanceIn = (batchId: number) =>
    getSelectedBatchParticipationLog(getAllBatchesParticipationLog(text), batchId)?.attendance;
  expect([2, 3, 4].map(attendanceIn)).toEqual([0, 1, undefined]);
  expect(getSelectedBatchParticipationLog(getAllBatchesParticipationLog(''), 2)).toBeUndefined();
});
