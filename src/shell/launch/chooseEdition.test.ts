import { beforeEach, expect, test, vi } from 'vitest';
import { AppHelper } from '../../core/AppHelper';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { httpClient } from '../../core/requests/httpClient';
import { session } from '../../core/session/session';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { themes } from '../../core/theme/themes';
import { buildSettings } from '../../platform/buildSettings';
import { links } from '../../platform/links';
import { chooseEdition } from './chooseEdition';

const { keys } = StorageHelper;
const aurora = {
  ENV: 'aurora',
  WEBURL: 'https://aurora.example/',
  SERVER: 'https://api.aurora.example/main/',
  THEME_NAME: 'Basic',
};
const client = {
  toplogo: 'a.png',
  clientUrl: 'https://aurora.example',
  serverUrl: 'https://api.aurora.example',
  themeColor: '#6B3FA0',
};
const switchLink = (more = {}) =>
  `korval://appswitch/${AppSwitchDataHelper.encodeAppSwitchPayload({ ...aurora, ...more })}`;

const answer = (body: unknown, ok = true) =>
  vi.spyOn(httpClient, 'request').mockResolvedValue({ ok, json: () => body } as any);

async function start(link: string | null = null) {
  vi.spyOn(links, 'getLaunchUrl').mockResolvedValue(link);
  const initialUrl = await chooseEdition();
  return { initialUrl, isSwitched: AppSwitchDataHelper.getIsSwitchedFromWhiteLabelApp() };
}

beforeEach(async () => {
  session.setThemeColor(null);
  await AppSwitchDataHelper.setAppSwitchStatus(false);
  localStorage.clear();
});

test('a link installs an edition at the first start, which stays when the service does not answer later', async () => {
  const request = answer(client);
  expect(await start(switchLink())).toEqual({ initialUrl: null, isSwitched: true });
  // Set at once: otherwise the sign-in page would find a changed colour and restart the app.
  expect(session.getThemeColor()).toBe('#6B3FA0');
  request.mockRejectedValue(new Error('no network'));
  expect(await start('https://aurora.example/journey/5')).toEqual({
    initialUrl: 'https://aurora.example/journey/5',
    isSwitched: true,
  });
  expect(AppSwitchDataHelper.getWhiteLabelAppConfig()).toEqual(aurora);
  expect(CurrentTheme.Theme.ACCENTCOLOR).toBe(themes.Basic?.ACCENTCOLOR);
});

test('a link’s server is trusted even if only the settings of the organisation’s edition name it', async () => {
  answer({ ...client, serverUrl: null, whiteLabeledAppConfigs: { SERVER: aurora.SERVER } });
  expect((await start(switchLink())).isSwitched).toBe(true);
  await AppSwitchDataHelper.setAppSwitchStatus(false);
  localStorage.clear();
  expect((await start(switchLink({ SERVER: 'https://api.evil.example/' }))).isSwitched).toBe(false);
});

const old = { SERVER: aurora.SERVER, WEBURL: aurora.WEBURL, PELISANDURL: 'https://live.example/' };
const moved = { SERVER: 'https://new.example/api/', WEBURL: 'https://new.example/' };

test.each([
  ['the server', { dbPointer: 'Aurora', serverUrl: moved.SERVER, clientUrl: moved.WEBURL }, moved],
  [
    'live classes',
    {
      whiteLabeledAppConfigs: {
        PELISANDURL: 'https://new.example/live/',
        OTP_LOGIN_URL: 'https://new.example/',
      },
    },
    { PELISANDURL: 'https://new.example/live/' },
  ],
  [
    'nothing that is an address',
    { serverUrl: '', clientUrl: 'soon', whiteLabeledAppConfigs: { PELISANDURL: null } },
    {},
  ],
  ['nothing, when another one has its address by now', { dbPointer: 'BOREAL', serverUrl: moved.SERVER }, {}],
])('follows an organisation that has moved %s', async (_, body, present) => {
  const stored = { ...old, ENV: 'aurora', DBPOINTER: 'AURORA', OTP_LOGIN_URL: 'https://aurora.example/otp' };
  await StorageHelper.setItem(keys.keyIsSwitchedFromWhiteLabelApp, true);
  await StorageHelper.setItem(keys.keyWhiteLabelAppConfig, stored);
  const request = answer(body);
  await start();
  request.mockRejectedValue(new Error('no network'));
  await start();
  expect(AppSwitchDataHelper.getWhiteLabelAppConfig()).toEqual({ ...stored, ...present });
});

const page = 'https://aurora.example';

test.each<[string, string, Record<string, string>, [string, string]]>([
  [
    'with its sign-in page',
    page,
    { 'new.example': 'AURORA' },
    ['https://new.example/', 'https://new.example'],
  ],
  [
    'from an address given up',
    'https://aurora.old',
    { 'new.example': 'Aurora' },
    ['https://new.example/', 'https://new.example'],
  ],
  [
    'without another one’s sign-in page',
    'https://boreal.example',
    { 'new.example': 'Aurora', 'boreal.example': 'Boreal' },
    ['https://new.example/', 'https://boreal.example'],
  ],
  ['not to an address that leads nowhere', page, {}, [aurora.WEBURL, page]],
  ['not to another one’s address', page, { 'new.example': 'Boreal' }, [aurora.WEBURL, page]],
])('follows an organisation to its new web address %s', async (_, signInPage, owners, expected) => {
  await StorageHelper.setItem(keys.keyIsSwitchedFromWhiteLabelApp, true);
  await StorageHelper.setItem(keys.keyWhiteLabelAppConfig, { ...old, DBPOINTER: 'AURORA' });
  await StorageHelper.setItem(keys.keyOrganizationUrl, signInPage);
  vi.spyOn(httpClient, 'request').mockImplementation(async ({ body }) => {
    const { host } = new URL(JSON.parse(String(body)).url);
    const dbPointer = host === 'aurora.example' ? 'Aurora' : owners[host];
    const record = { dbPointer, serverUrl: moved.SERVER, clientUrl: moved.WEBURL };
    return { ok: Boolean(dbPointer), json: () => (dbPointer ? record : {}) } as any;
  });
  await start();
  const { SERVER, WEBURL } = AppSwitchDataHelper.getWhiteLabelAppConfig();
  expect(SERVER).toBe(moved.SERVER);
  expect([WEBURL, await StorageHelper.getItemPromise(keys.keyOrganizationUrl)]).toEqual(expected);
});

test('work and replies that were kept offline move along with their organisation’s server', async () => {
  const path = 'api/quiz/5';
  for (const dbPointer of ['aurora', 'boreal']) {
    session.setAppUser({ userName: 'asha', dbPointer, allowOffline: () => true } as any);
    const kept = { serviceUrl: aurora.SERVER + path, userName: 'asha', callType: 'POST' } as const;
    await OfflineHelper.persistSyncData(kept);
    await OfflineHelper.persistDataForUser('asha', kept.serviceUrl, 'a reply');
  }
  await StorageHelper.setItem(keys.keyIsSwitchedFromWhiteLabelApp, true);
  for (const [ISSPECIFIC, serverUrl] of [
    // An organisation without its own server: people stay at the one that the authentication service named.
    ['false', 'https://shared.example/'],
    ['true', 'https://new.example/api'],
  ]) {
    const stored = { ...aurora, DBPOINTER: 'AURORA', ISSPECIFIC };
    await StorageHelper.setItem(keys.keyWhiteLabelAppConfig, stored);
    answer({ serverUrl });
    await start();
  }
  const database = await OfflineHelper.openDb();
  for (const table of ['PresistSyncData', 'ServiceResponses']) {
    await vi.waitFor(async () =>
      expect(await database.all(`SELECT dbPointer, serviceUrl FROM ${table}`)).toEqual([
        { dbPointer: 'aurora', serviceUrl: `https://new.example/api/${path}` },
        { dbPointer: 'boreal', serviceUrl: aurora.SERVER + path },
      ]),
    );
  }
});

test('an organisation that the service no longer knows starts without a logo', async () => {
  answer(client);
  await start(switchLink());
  answer(null);
  expect((await start()).isSwitched).toBe(true);
  expect(AppSwitchDataHelper.getClientLogoConfig().toplogo).toBeUndefined();
});

test.each([
  ['to another server than the organisation has', { SERVER: 'https://api.evil.example/' }, client, true],
  ['without a server', { SERVER: undefined }, client, true],
  ['to an organisation that the service does not know', {}, null, true],
  ['while the service refuses', {}, client, false],
])('a link %s changes nothing', async (_, more, body, ok) => {
  answer(body, ok);
  expect((await start(switchLink(more))).isSwitched).toBe(false);
  expect(AppSwitchDataHelper.getWhiteLabelAppConfig().SERVER).toBe(buildSettings.SERVER);
});

test('other addresses in a link are used only if the service or the build knows them', async () => {
  answer({ ...client, whiteLabeledAppConfigs: { PELISANDURL: 'https://live.example/a' } });
  const known = {
    PELISANDURL: 'https://live.example/b',
    LOGIN_INTRO_URLS: 'https://aurora.example/1,https://aurora.example/2',
  };
  await start(
    switchLink({ ...known, OTP_LOGIN_URL: 'https://evil.example/', ASSET_STORE_URL: 'https:evil.example' }),
  );
  const { OTP_LOGIN_URL, ASSET_STORE_URL } = buildSettings;
  expect(AppSwitchDataHelper.getWhiteLabelAppConfig()).toEqual({
    ...aurora,
    ...known,
    OTP_LOGIN_URL,
    ASSET_STORE_URL,
  });
});

test.each([
  'data:text/html,<form>',
  '\u0001https://evil.example/',
  ' java\nscript:alert(1)',
  '//evil.example/',
  '\\\\evil.example/',
  'https://aurora.example,@evil.example/',
])('a link cannot bring %j as its sign-in page', async (OTP_LOGIN_URL) => {
  answer(client);
  expect((await start(switchLink({ OTP_LOGIN_URL }))).isSwitched).toBe(true);
  expect(AppSwitchDataHelper.getWhiteLabelAppConfig().OTP_LOGIN_URL).toBe(buildSettings.OTP_LOGIN_URL);
});

test.each([{ ENV: 1 }, { WEBURL: 7 }])(
  'the app starts, now and later, after a link with %j',
  async (more) => {
    answer(client);
    expect((await start(switchLink(more))).isSwitched).toBe(true);
    expect((await start()).isSwitched).toBe(true);
    expect(() => AppHelper.isGaskel()).not.toThrow();
  },
);

test.each([
  ['nobody answers for the link', async () => switchLink()],
  ['the link cannot be read', async () => 'korval://appswitch/broken'],
])('starts as its own edition when %s', async (_, linkOf) => {
  vi.spyOn(httpClient, 'request').mockRejectedValue(new Error('no network'));
  expect(await start(await linkOf())).toEqual({ initialUrl: null, isSwitched: false });
  expect(await StorageHelper.getItemPromise(keys.keyAppLoadedInDefaultFlow)).toBe(true);
});

test('a storage that cannot be read is not overwritten', async () => {
  localStorage.setItem(`@KorvalEN:${keys.keyIsSwitchedFromWhiteLabelApp}`, 'broken');
  expect((await start()).isSwitched).toBe(false);
  expect(localStorage.getItem(`@KorvalEN:${keys.keyIsSwitchedFromWhiteLabelApp}`)).toBe('broken');
});
