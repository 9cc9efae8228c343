// @vitest-environment node
import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest';
import { PASSWORD } from './data/accounts.ts';
import { type RunningServer, startServer } from './server.ts';

const MODULE = 1316;
const [TODAY, TOWER, LAST_SEAT] = [131601, 131602, 131603];

let server: RunningServer;
beforeAll(async () => {
  server = await startServer({ port: 0, test: true });
});
afterAll(() => server.close());
beforeEach(() => fetch(`${server.origin}/control/reset`, { method: 'POST', body: '{}' }));

async function personOf(userName: string) {
  const signIn = { UserName: userName, Password: PASSWORD, authManager: 1, clientIdentifier: '' };
  const ask = async (path: string, body?: object, token = '') => {
    const method = body ? 'POST' : 'GET';
    const init = { method, headers: { 'Access-Token': token }, body: body && JSON.stringify(body) };
    return (await fetch(`${server.origin}/main/api/${path}`, init)).json();
  };
  const { accessToken, authenticatedUser } = await ask('account/securesignin', signIn);
  const call = (path: string, body?: object) => ask(path, body, accessToken);
  return {
    call,
    enrol: (batchId: number) =>
      call(
        `module/enrolltoClassroomModule/${MODULE}/${batchId}/${authenticatedUser.userId}/2?checkOverlaps=false`,
      ),
    scan: async (batchId: number, sessionId: number, checkLocation = true) =>
      (
        await call(`classrooms/${MODULE}/batches/${batchId}/attendance?checkLocation=${checkLocation}`, {
          sessionId,
        })
      ).errorCode,
  };
}

it('gives the last seat to only one of two learners who enrol at once', async () => {
  const people = await Promise.all(['mila', 'kofi'].map(personOf));
  const replies = await Promise.all(people.map(({ enrol }) => enrol(LAST_SEAT)));
  expect(replies.map(({ status }) => status).sort()).toEqual([false, true]);
});

it('lists the learners of a batch, including whoever asks', async () => {
  const mila = await personOf('mila');
  await mila.enrol(TODAY);
  const { participants } = await mila.call(`module/getClassRoomParticipantsList/${MODULE}?batchId=${TODAY}`);
  const path = `getLearnerModuleAnalytics?offset=0&fetchCount=20&moduleId=${MODULE}`;
  const learners = await mila.call(`../../svc/analytics/api/analytics/${path}`);
  const listed = learners.map(({ userId }: { userId: number }) => userId);
  expect(listed).toEqual(expect.arrayContaining(participants.map(({ userId }: any) => userId)));
  expect(learners[0].userDisplayName).toBe('Mila Andersen');
});

it('answers scans at the door with the app’s codes, and completes a batch only with its photo proof', async () => {
  const mila = await personOf('mila');
  expect(await mila.scan(TODAY, 9101)).toBe(1);
  await mila.enrol(TODAY);
  expect([await mila.scan(TODAY, 1), await mila.scan(TODAY, 9102), await mila.scan(TODAY, 9101)]).toEqual([
    2,
    3,
    undefined,
  ]);
  await mila.enrol(TOWER);
  expect([await mila.scan(TOWER, 0), await mila.scan(TOWER, 0, false)]).toEqual([5, undefined]);

  const complete = `module/markBatchAsCompleted/${MODULE}`;
  const sofia = await personOf('sofia');
  expect(await mila.call(`${complete}/${TOWER}`)).toMatchObject({ errorCode: 'NOT_ALLOWED' });
  expect(await sofia.call(`${complete}/${TODAY}`)).toMatchObject({ errorCode: 'PROOF_MISSING' });
  expect(await sofia.call(`${complete}/${TOWER}`)).toEqual({ status: true });
  expect(await mila.scan(TOWER, 0)).toBe(4);
});

it('keeps a completed class in the to-do list of those who attended it, for what is left to do', async () => {
  const [mila, kofi, sofia] = [await personOf('mila'), await personOf('kofi'), await personOf('sofia')];
  await Promise.all([mila.enrol(TOWER), kofi.enrol(TOWER)]);
  await mila.scan(TOWER, 0, false);
  const hasModule = async ({ call }: typeof mila) => {
    const { pendingModules } = await call('module/getPagedToDoList?limit=500');
    return pendingModules.some(({ moduleId }: any) => moduleId === MODULE);
  };
  expect([await hasModule(mila), await hasModule(kofi)]).toEqual([true, true]);
  await sofia.call(`module/markBatchAsCompleted/${MODULE}/${TOWER}`);
  expect([await hasModule(mila), await hasModule(kofi)]).toEqual([true, false]);
});
