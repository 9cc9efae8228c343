// @vitest-environment node
import { afterAll, beforeAll, beforeEach, describe, expect, it } from 'vitest';
import appConfig from '../app.config';
import { getEncryptedValue } from '../src/core/storage/textCipher';
import { PASSWORD } from './data/accounts.ts';
import { type RunningServer, startServer } from './server.ts';

let server: RunningServer;
beforeAll(async () => {
  server = await startServer({ port: 0, test: true });
});
afterAll(() => server.close());
beforeEach(() => call('/control/reset', {}));

async function call(
  path: string,
  body?: unknown,
  headers: Record<string, string> = {},
  method = body === undefined ? 'GET' : 'POST',
) {
  const reply = await fetch(server.origin + path, {
    method,
    headers,
    body: body === undefined ? undefined : JSON.stringify(body),
  });
  const text = await reply.text();
  return { status: reply.status, ...(text.startsWith('{') ? JSON.parse(text) : { value: text }) };
}

const signIn = (UserName: string, Password: string, authManager = 1) =>
  call('/main/api/account/securesignin', { UserName, Password, authManager, clientIdentifier: '' });

const signOnToken = async (userName: string, kind: string) =>
  (await call('/web/sign-on/token', { userName, password: PASSWORD, kind })).token;

async function passCode(userName: string, code: string) {
  const { intermediateToken } = await signIn(userName, PASSWORD);
  const headers = { intermediateaccesstoken: intermediateToken };
  await call('/main/api/account/sendOTP', undefined, headers);
  const checked = await call(`/main/api/account/validateOTP/${code}`, undefined, headers);
  return { headers, checked };
}
const finish = (headers: Record<string, string>) =>
  call('/main/api/account/finalizeAuthentication', undefined, headers);

async function validateClientToken(userName: string) {
  const data = await signOnToken(userName, 'client');
  return call('/svc/client-sign-on/validate', { data, dbPointer: 'Nordwind' });
}

const guest = { userName: 'mila@nordwind.example', email: 'mila@nordwind.example', dbPointer: 'Nordwind' };
const registerGuest = (record: object, headers = {}) =>
  call('/main/api/account/registerAndGetGuestUrl', record, headers);
const followLink = async ({ guestUrl }: { guestUrl: string }) => {
  const stringParameter = guestUrl.split('/auth/')[1].split('/')[0];
  return (await call('/main/api/account/fetchAuthTypeInfoFromUserRef', { stringParameter })).authResponse;
};

const { ENCRYPTION_KEY, ENCRYPTION_IV } = appConfig.extra as Record<string, string>;

describe('signing in', () => {
  it.each<[road: string, walk: () => Promise<any>, userName: string]>([
    ['password', () => signIn('mila', PASSWORD), 'mila'],
    [
      'password as the app encrypts it',
      () => signIn('mila', getEncryptedValue(ENCRYPTION_KEY, ENCRYPTION_IV, PASSWORD), 5),
      'mila',
    ],
    [
      'refresh token',
      async () => {
        const { refreshToken } = await signIn('mila', PASSWORD);
        return (await call('/main/api/account/refreshToken', { stringParameter: refreshToken })).authResponse;
      },
      'mila',
    ],
    ['one-time code', async () => finish((await passCode('tariq', '2468')).headers), 'tariq'],
    [
      'first password after a one-time code',
      async () => {
        const { headers, checked } = await passCode('yara', '2468');
        await call('/main/api/account/resetPassword', { userInfo: checked.data, password: 'Fresh-5678' });
        return finish(headers);
      },
      'yara',
    ],
    [
      'sign-on page',
      async () => followLink({ guestUrl: `/auth/${await signOnToken('mila', 'platform')}/` }),
      'mila',
    ],
    [
      'OAuth code',
      async () => call('/main/api/account/performOAuth', { authCode: await signOnToken('mila', 'oauth') }),
      'mila',
    ],
    [
      'company token',
      async () => {
        await validateClientToken('mila');
        return signIn('mila', '', 10_000);
      },
      'mila',
    ],
    [
      'guest link of a member who is signed in',
      async () => {
        const { accessToken } = await signIn('mila', PASSWORD);
        return followLink(await registerGuest(guest, { 'Access-Token': accessToken }));
      },
      'mila',
    ],
  ])('works by %s', async (_, walk, userName) => {
    const { authResult, accessToken, authenticatedUser } = await walk();
    expect(authResult).toBe(true);
    const path = `/main/api/user/getUserInfo/${authenticatedUser.userId}`;
    expect(await call(path, undefined, { 'Access-Token': accessToken })).toMatchObject({ userName });
  });

  it.each<[reason: string, walk: () => Promise<any>, answer: object]>([
    ['a wrong password', () => signIn('mila', 'nope'), { authResult: false, authFailureReasonCode: 1 }],
    ['an internal sign-in without a company token', () => signIn('mila', '', 10_000), { authResult: false }],
    [
      'a company token of somebody else',
      async () => {
        await validateClientToken('jonas');
        return signIn('mila', '', 10_000);
      },
      { authResult: false },
    ],
    ['a wrong code', async () => finish((await passCode('tariq', '1111')).headers), { status: 403 }],
    [
      'a code while the first password is missing',
      async () => finish((await passCode('yara', '2468')).headers),
      { status: 403 },
    ],
    [
      'a refresh token after logging out',
      async () => {
        const { accessToken, refreshToken } = await signIn('mila', PASSWORD);
        const body = { isLoggedOut: true, lastLoggedinMode: 2 };
        await call('/main/api/system/updateUserSession', body, { 'Access-Token': accessToken });
        return call('/main/api/account/refreshToken', { stringParameter: refreshToken });
      },
      { status: 401 },
    ],
    ['a guest who gives the address of a member', () => registerGuest(guest), { status: 409 }],
    ['a request without a session', () => call('/main/api/user/getUserInfo/101'), { status: 401 }],
  ])('refuses %s', async (_, walk, answer) => {
    expect(await walk()).toMatchObject(answer);
  });

  it('registers every guest as a new learner, whatever role the request names', async () => {
    const visitor = {
      ...guest,
      userName: 'v@x.example',
      email: 'v@x.example',
      contexts: '[3]',
      userStatus: 1,
    };
    const first = await followLink(await registerGuest(visitor));
    const second = await followLink(await registerGuest(visitor));
    expect(first.authenticatedUser).toMatchObject({ contexts: '[2]', userStatus: 4 });
    expect(second.authenticatedUser.userId).not.toBe(first.authenticatedUser.userId);
  });
});

it('hands out each font that its pages ask for', async () => {
  const { value: page } = await call('/web/articles/news');
  const fonts = [...page.matchAll(/url\('(.+?)'\)/g)].map(([, path]) => path);
  expect(fonts).not.toEqual([]);
  for (const path of fonts) {
    const reply = await fetch(server.origin + path);
    expect([path, reply.status, reply.headers.get('Content-Type')]).toEqual([path, 200, 'font/ttf']);
  }
});

it('publishes a class that is opened before its day', async () => {
  const { accessToken } = await signIn('mila', PASSWORD);
  const stateOf = async () =>
    (
      await call('/main/api/activity/getModuleWithActivitiesForLearner/1202/1', undefined, {
        accesstoken: accessToken,
      })
    ).moduleState;
  expect(await stateOf()).toBe(1);
  await call('/web/live-class/1202');
  expect(await stateOf()).toBe(2);
});

it('says which modules of a coaching the learner has begun, also after the coach changed the list', async () => {
  const tokenOf = async (name: string) => ({ accesstoken: (await signIn(name, PASSWORD)).accessToken });
  const [coach, learner] = [await tokenOf('jonas'), await tokenOf('mila')];
  const path = '/svc/coaching/api/coaching';
  const session = { coachUserId: 102, coacheeUserId: 101, isPublished: true, isCoachingAccepted: false };
  const { coachingId } = await call(path, session, coach);
  const read = () => call(`${path}?coachingId=${coachingId}`, undefined, coach);
  const save = (record: object, headers: Record<string, string>) =>
    call(path, { coachingId, session, ...record }, headers, 'PUT');
  await save({ moduleMapping: [{ moduleId: 1401 }] }, coach);
  await save({ session: { ...session, isCoachingAccepted: true } }, learner);
  const { moduleMapping } = await read();
  await save({ moduleMapping: [...moduleMapping, { moduleId: 1101 }] }, coach);
  expect((await read()).moduleMapping.map((one: any) => Boolean(one.hasEnrolled))).toEqual([true, false]);
});

describe('the control API', () => {
  it('fails and drops as many requests as it was told, and lists them', async () => {
    const path = '/auth/v1/realmdiscovery/*';
    await call('/control/rules', { path, status: 503, times: 1 });
    await call('/control/rules', { path, method: 'POST', drop: true, times: 1 });
    const discover = () => call('/auth/v1/realmdiscovery/', { userName: 'mila' });
    expect(await discover()).toMatchObject({ status: 503 });
    await expect(discover()).rejects.toThrow();
    expect(await discover()).toMatchObject({ status: 200, isAuthenticated: true });
    const received = JSON.parse((await call(`/control/received?path=${path}`)).value);
    expect(received.map(({ status }: { status: number }) => status)).toEqual([503, 0, 200]);
  });
});
