import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { signInWith } from '../../test/signInWith';
import { AppEvents } from '../core/events/AppEvents';
import { session } from '../core/session/session';
import { ModuleActivitiesApi as api } from './ModuleActivitiesApi';

const server = fakeServer({ evaluationMicroServiceAPIUrl: 'https://api.test/' });

beforeEach(() => signInWith({}, { userId: 7, userName: 'ann', allowOffline: () => false }));

const survey = (batchId: number) =>
  `evaluation/getEvaluationDetailOfEntityForEvaluatee?evaluationEntityId=5&evaluatorUserId=7&evaluationRunEntityId=${batchId}`;
const module = (query: string) => `activity/getModuleWithActivitiesForLearner/5/${query}`;

it.each<[() => Promise<unknown>, string]>([
  [() => api.getActivitiesUnderModuleForLearner(5), 'activity/getActivitiesUnderModuleForLearner/5'],
  [() => api.getPointsEarnedForModule(5), 'module/getPointsEarnedForModule?moduleId=5'],
  [() => api.getAvailableEvaluationDetail({ moduleId: 5 }), survey(0)],
  [() => api.getAvailableEvaluationDetail({ moduleId: 5, batchInfo: { batchId: 51 } }), survey(51)],
  [() => api.getModuleAndAllActivitiesForLearner(5), module('2?isHostedModule=false')],
  [() => api.getModuleAndAllActivitiesForLearner(5, 4, true), module('0?isHostedModule=true')],
])('asks for $1, and rejects an empty reply', async (ask, address) => {
  server.answer('', []);
  expect(await ask()).toEqual([]);
  expect(server.lines()).toEqual([`GET api/${address}`]);
  server.answer('', null);
  await expect(ask()).rejects.not.toBe(null);
});

it('rejects with the failure of the request', async () => {
  server.refuse('', 404, '{"errorCode":"GONE"}');
  await expect(api.getModuleAndAllActivitiesForLearner(5)).rejects.toMatchObject({
    status: 404,
    responseText: '{"errorCode":"GONE"}',
  });
});

it('does not disturb whoever works offline when the server refuses to tell of a survey', async () => {
  const fire = vi.spyOn(AppEvents, 'fire');
  server.refuse('', 503);
  session.setOnlineStatus(false);
  await expect(api.getAvailableEvaluationDetail({ moduleId: 5 })).rejects.toMatchObject({ status: 503 });
  expect(fire).not.toHaveBeenCalledWith('ajax:failure', 503, expect.anything(), expect.anything());
});
