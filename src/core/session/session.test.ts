import { expect, it, vi } from 'vitest';
import { CorpUser } from '../../models/user/CorpUser';
import { K12User } from '../../models/user/K12User';
import { installUserClasses } from '../../models/user/userClasses';
import { buildSettings } from '../../platform/buildSettings';
import { AppHelper } from '../AppHelper';
import { isTemplateMatch, setModularMonolithApiList } from '../services/modularRouting';
import { settingsReader } from '../settings/settingsReader';

installUserClasses();
const signIn = (user: Record<string, unknown>, rest = {}) =>
  AppHelper.createAuthenticatedUserFromServerResponse({ authenticatedUser: user, ...rest });

it('creates the user from a sign-in reply, in the class of the client’s segment', () => {
  const user = signIn(
    {
      clientSegment: 'Corporate',
      contexts: '[2]',
      walletBalance: '12.50',
      productPermissions: [{ permissionId: '5' }],
    },
    { refreshToken: '', intermediateToken: 'half' },
  );
  expect(user).toBeInstanceOf(CorpUser);
  expect(user).toMatchObject({
    allowedContexts: [2],
    walletBalance: 12.5,
    productPermissions: [5],
    additionalAuthStep: 0,
    refreshToken: null,
    intermediateToken: 'half',
  });
  expect(AppHelper.getAppUser()).toBe(user);
  expect(signIn({ clientSegment: 'K12' })).toBeInstanceOf(K12User);
  expect(signIn({ clientSegment: 'Online' })).toBeNull();
});

it('reads settings anew for each user, and treats unreadable ones as missing', () => {
  const withSettings = (settingValue: string) =>
    signIn({ clientSegment: 'Corporate', applicationSettings: [{ settingId: 42, settingValue }] });
  const ask = (key: string, more = {}) =>
    settingsReader.isApplicationConfigurationApplicable({
      configuration: settingsReader.systemConfiguration,
      key,
      ...more,
    });
  withSettings('{"a":{"on":true,"text":"true","none":null},"products":["lxpgrowth"]}');
  expect([ask('a.on'), ask('a.text'), ask('a.none', { typeOfValue: 2, defaultValue: 'x' })]).toEqual([
    true,
    false,
    null,
  ]);
  expect([ask('products', { searchValue: 'lxppro' }), ask('a.missing', { defaultValue: true })]).toEqual([
    false,
    true,
  ]);
  withSettings('not JSON');
  expect([ask('a.on'), ask('a.on', { typeOfValue: 5, defaultValue: 7 })]).toEqual([false, 7]);
});

it('drops what was fetched for one organisation when somebody else signs in', () => {
  signIn({ clientSegment: 'Corporate' });
  AppHelper.storeMoocProviders([{ partnerId: 50_002 }]);
  expect(AppHelper.isQuorbiaEnabled()).toBe(true);
  signIn({ clientSegment: 'Corporate' });
  expect([AppHelper.isQuorbiaEnabled(), AppHelper.getMoocProviders()]).toEqual([false, null]);
});

it.each(['ISSPECIFIC', 'IN_APP_INTEGRATION'] as const)('knows its servers by itself with %s', (key) => {
  const { [key]: before, SERVER } = buildSettings;
  Object.assign(buildSettings, { [key]: 'true', SERVER: 'https://own.example' });
  AppHelper.setApiUrl({});
  Object.assign(buildSettings, { [key]: before, SERVER });
  expect(AppHelper.getServerUrl()).toBe('https://own.example/');
});

it('uses the modular back end only for the paths that have moved there', async () => {
  AppHelper.setApiUrl({ apiUrl: 'https://main.example/' });
  await setModularMonolithApiList(['api/module/{moduleId}/info', '(broken', 5]);
  expect(AppHelper.getApiUrl('api/module/7/info?x=1')).toBe(
    'https://main.example/modular/api/module/7/info?x=1',
  );
  expect(AppHelper.getApiUrl('/api/module/7/info')).toBe('https://main.example/modular/api/module/7/info');
  expect(AppHelper.getApiUrl('api/module/7/info/more')).toBe('https://main.example/api/module/7/info/more');
  expect(isTemplateMatch('api/{id}', 'api/a.b')).toBe(false);
});

it.each([
  ['api/module/7/info', true],
  ['api/search?text=..%2F..%2Fx/../y#/..', true],
  ['files/Q1..Q2%2F.plan...pdf', true],
  ['api/module/../team/deleteTeam/3', false],
  ['api/module/..%2F..%2Fteam%2FdeleteTeam%2F3', false],
  ['api/module/7%2f%2e%2E%2fteam%2fdeleteTeam%2f3', false],
  ['api/module/7%5C..%5Cteam', false],
  ['api/module/7\\.\n./team', false],
])('a value that leads to another request gets no token: %s, %s', (path, isTrusted) => {
  AppHelper.setApiUrl({ apiUrl: 'https://main.example/' });
  expect(AppHelper.isTrustedUrl(`https://main.example/${path}`)).toBe(isTrusted);
});

it.each([
  ['https://s.example/', '/v1/x'],
  ['https://s.example', 'v1/x'],
])('joins %s and %s with one slash', (base, path) => {
  expect(AppHelper.getMicroServiceUrl(base, path)).toBe('https://s.example/v1/x');
});

it('runs steps one after another', () => {
  const steps: number[] = [];
  const done = vi.fn();
  const step = (index: number, next: () => void) => {
    steps.push(index);
    next();
  };
  AppHelper.executeInSequence(['a', 'b', 'c'], step, done);
  AppHelper.executeInSequence([], step, done);
  expect(steps).toEqual([0, 1, 2]);
  expect(done).toHaveBeenCalledTimes(2);
});
