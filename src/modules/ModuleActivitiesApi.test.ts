import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../test/signInWith';
import { AppHelper } from '../core/AppHelper';
import { session } from '../core/session/session';
import { ModuleActivitiesApi as api } from './ModuleActivitiesApi';

let asked: string[];
let reply: Response;

beforeEach(() => {
  asked = [];
  reply = new Response('[]');
  session.setApiUrl({ apiUrl: 'https://api.test/' });
  signInWith({}, { userId: 7, userName: 'ann', allowOffline: () => false });
  vi.spyOn(AppHelper, 'getMicroServiceUrl').mockImplementation((_, path) => `https://api.test/${path}`);
  vi.stubGlobal('fetch', async (url: string) => {
    asked.push(url.replace('https://api.test/api/', ''));
    return reply;
  });
});
afterEach(() => void vi.unstubAllGlobals());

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
])('%s asks for %s, and an empty reply is no answer', async (ask, address) => {
  expect(await ask()).toEqual([]);
  expect(asked).toEqual([address]);
  reply = new Response('');
  await expect(ask()).rejects.not.toBe(null);
});

it('hands on the failure of a request', async () => {
  reply = new Response('{"errorCode":"GONE"}', { status: 404 });
  await expect(api.getModuleAndAllActivitiesForLearner(5)).rejects.toMatchObject({
    status: 404,
    responseText: '{"errorCode":"GONE"}',
  });
});
