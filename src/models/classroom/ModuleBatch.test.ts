import { expect, it } from 'vitest';
import { Module } from '../module/Module';
import { ClassRoomSession } from './ClassRoomSession';
import { getBatchAudienceMeta } from './getBatchAudienceMeta';
import { ModuleBatch } from './ModuleBatch';

const { CONFIRMED, WAITING } = Module.ParticipantMode;
const json = JSON.stringify;

it('gives new batches an id of their own until they are stored', () => {
  const [one, other] = [new ModuleBatch(), new ModuleBatch()];
  expect(one.batchId).not.toBe(other.batchId);
  expect(one.isNew).toBe(true);
  one.setBatchId(5);
  expect([one.batchId, one.isNew]).toEqual([5, false]);
});

it('reads a batch’s settings and writes them back', () => {
  const batch = new ModuleBatch({
    batchMetaData: json({ capacity: '25', allowWaitList: true, venue: null }),
    batchStatus: Module.States.COMPLETED,
    batchStartDate: '2024-05-02T09:00',
    batchEndDate: 'soon',
  });
  expect(batch).toMatchObject({
    capacity: '25',
    allowWaitList: true,
    venue: null,
    mincapacity: 1,
    batchEndDate: '',
  });
  expect(batch.batchStartDate).toEqual(new Date('2024-05-02T09:00'));
  expect(batch.isCompleted()).toBe(true);
  expect(Object.entries(batch.getMetaInformationObject()).slice(0, 4)).toEqual([
    ['venue', null],
    ['capacity', 25],
    ['waitlistCapacity', 0],
    ['allowWaitList', true],
  ]);
  batch.updatebatchCapacity(-1);
  expect(batch.capacity).toBe(24);
});

it('counts people in the mode that they have in this batch', () => {
  const metaInfo = json({
    batchId: 7,
    participantMode: CONFIRMED,
    additionalBatches: [{ batchId: 9, participantMode: WAITING }],
  });
  const count = (batchId: number, mode: number) =>
    new ModuleBatch({ batchId, batchParticipants: [{ metaInfo }, { batchId: 1 }] }).getParticipantsInMode(
      mode,
    ).length;
  expect([count(7, CONFIRMED), count(7, WAITING), count(9, CONFIRMED), count(9, WAITING)]).toEqual([
    1, 0, 0, 1,
  ]);
  expect(getBatchAudienceMeta(metaInfo, 9)?.participantMode).toBe(WAITING);
  expect(getBatchAudienceMeta(metaInfo, 8)).toBeUndefined();
});

it.each([
  [undefined, false],
  [json({ sessionPresenterStartTime: null }), false],
  [json({ sessionPresenterStartTime: '2024-05-02' }), true],
])('a session whose meeting has the data %s was held: %s', (mappingMetaData, isDelivered) => {
  const session = new ClassRoomSession({ liveProviderDetail: { mappingMetaData } });
  expect(session.isProviderMeetingDelivered()).toBe(isDelivered);
});
