import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { signInWith } from '../../test/signInWith';
import { AppHelper } from '../core/AppHelper';
import { CoachingAPIHelper as api } from './CoachingAPIHelper';

const server = fakeServer({
  coachingMicroServiceAPIUrl: 'https://coaching.test/',
  metricsMicroServiceAPIUrl: 'https://metrics.test/',
});
beforeEach(() => signInWith({}));

it.each<[() => Promise<unknown>, string]>([
  [
    () => api.getModuleIdsFromCoachingSets([4, 9], 12),
    'GET v1/api/metrics-cohort-mappings/coachingsets/modules?mappingId=12&metricId=4&metricId=9&coachingSetId=1',
  ],
  [
    () => api.getModuleInfoByModuleIds([7, 7], 31),
    'GET api/module?isForLearner=true&learnerId=31&moduleIds=7&moduleIds=7',
  ],
  [
    () => api.getCoachingCountForUsers(),
    'GET api/coaching/getCoachingCount?userId=0&managerId=0&managerTypeId=1',
  ],
  [() => api.updateCoachingIsSeen(5), 'POST api/coaching/updateisseen?coachingId=5'],
])('%s sends %s, and rejects an empty reply and a refusal', async (ask, line) => {
  server.answer('', [3]);
  expect(await ask()).toEqual([3]);
  expect(server.lines()).toEqual([line]);
  server.answer('', null);
  await expect(ask()).rejects.toMatchObject({ statusText: 'The reply is empty' });
  server.answer('', { status: false });
  await expect(ask()).rejects.toMatchObject({ statusText: 'Refused' });
});

it('accepts any reply but a clear refusal when only something has to be done', async () => {
  const reset = () => api.resetUserModuleProgress({ moduleId: 3, userIds: [7] });
  for (const reply of [null, 'false']) {
    server.answer('', reply);
    await reset();
  }
  server.answer('', { status: false });
  await expect(reset()).rejects.toMatchObject({ statusText: 'Refused' });
});

it('reports a coaching to the metrics service that the organisation uses', async () => {
  server.answer('', null);
  const action = { userId: 7, isActionTaken: true, actionType: 1, actionRecordId: 2 };
  for (const isNew of [true, false]) {
    vi.spyOn(AppHelper, 'isKpiMetricV2').mockReturnValue(isNew);
    await api.updateMetricAction(action);
  }
  expect(server.lines()).toEqual([
    'POST v1/api/metrics-cohort-mappings/updateMetricAction',
    'POST api/metrics/updateMetricAction',
  ]);
});

it('lists each skill of a reportee once', async () => {
  server.answer('', [{ skillId: 5, name: 'first' }, { skillId: 3 }, { skillId: 5, name: 'second' }]);
  expect(await api.getSkillsForLearner(7)).toEqual([{ skillId: 5, name: 'first' }, { skillId: 3 }]);
  expect(server.sent[0].body).toEqual([]);
});

it('needs the id of a new coaching in the reply, and no more than a yes for a changed one', async () => {
  const session = { coachingId: 0, coachUserId: 1, coacheeUserId: 7 };
  const store = (callType: 'POST' | 'PUT') => api.addCoachingToLearner(session, callType);
  server.answer('', 12);
  expect(await store('POST')).toEqual({ coachingId: 12 });
  server.answer('', 'true');
  expect(await store('PUT')).toEqual(session);
  await expect(store('POST')).rejects.toMatchObject({ statusText: 'Refused' });
  for (const no of [{ status: false }, 'false']) {
    server.answer('', no);
    await expect(store('POST')).rejects.toMatchObject({ statusText: 'Refused' });
    await expect(store('PUT')).rejects.toMatchObject({ statusText: 'Refused' });
  }
});
