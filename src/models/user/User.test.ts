import { expect, it } from 'vitest';
import { session } from '../../core/session/session';
import { ApplicationSettingId as Id } from '../../core/settings/ids';
import { Skill } from '../Skill';
import { CorpUser } from './CorpUser';
import { K12User } from './K12User';
import { User } from './User';

const withSetting = (settingId: number, value: unknown) =>
  new CorpUser({
    email: 'a$&b@x.test',
    applicationSettings: [
      { settingId, settingValue: typeof value === 'string' ? value : JSON.stringify(value) },
    ],
  });

const shop = {
  freeAndPaidSkillsInfo: [null, { freeSkillId: 4, paidSkillSpocUrl: 'https://x.test/{0}/{0}' }],
};

it.each<[string, number, unknown, (user: CorpUser) => unknown, unknown, unknown]>([
  [
    'authority',
    Id.SYSTEM_CONFIGURATION,
    { userCertificateConfiguration: { defaultIssuingAuthority: 'Acme' } },
    (user) => user.getUserCertificateIssuingAuthority(),
    'Acme',
    'Korval',
  ],
  [
    'KPI',
    Id.SYSTEM_CONFIGURATION,
    { kpiConfiguration: { a: 1 } },
    (user) => user.getKPIConfig(),
    { a: 1 },
    {},
  ],
  [
    'offline work',
    Id.CLIENT_ENTITLEMENTS,
    { appEntitlements: { allowOffline: true } },
    (user) => user.allowOffline(),
    true,
    false,
  ],
  [
    'leaderboard',
    Id.LEADERBOARD_CONFIGURATION,
    { a: 1 },
    (user) => user.getLeaderboardConfiguration(),
    { a: 1 },
    '',
  ],
  ['self-service', Id.SELF_SERVICE_ENABLED, 'True', (user) => user.isSelfServiceEnabled(), true, false],
  ['salt', Id.SECURITY_SETTINGS, { isPasswordSalted: 1 }, (user) => user.isPasswordSalted(), true, false],
  [
    'sort',
    Id.NLP_SEARCH_CONFIGURATION,
    { defaultSortType: {} },
    (user) => user.getDefaultSearchSortType(),
    '',
    '',
  ],
  ['shop', Id.SPOC_CONFIG, shop, (user) => user.getSPOCURL(4), 'https://x.test/a$&b@x.test/{0}', ''],
  [
    'wallet',
    Id.LEARNING_WALLET_CONFIGURATION,
    { a: 1 },
    (user) => user.getLearningWalletConfig,
    { a: 1 },
    {},
  ],
])('reads the setting for %s, and goes on without it', (_, id, value, read, found, missing) => {
  const user = withSetting(id, value);
  session.setAppUser(user);
  expect(read(user)).toEqual(found);
  expect(read(withSetting(id, ''))).toEqual(missing);
  expect(read(withSetting(id, 'not JSON'))).toEqual(missing);
  expect(
    new CorpUser({ applicationSettings: [{ settingId: String(id), settingValue: 'x' }] }).getSettingValue(id),
  ).toBe('');
});

it.each([
  ['no permissions', new CorpUser(), null, [true, false]],
  ['no permissions', new K12User(), null, [true, false]],
  ['the right to post', new CorpUser(), [22], [true, false]],
  ['the right to answer', new CorpUser(), [24], [false, true]],
  ['the right to post', new K12User(), [131], [true, false]],
  ['the right to answer', new K12User(), [128], [false, true]],
])('knows what a user with %s may do in the feed', (_, user, ids, may) => {
  if (ids) user.setSubjectLevelPermissions(ids);
  expect([user.canAddBuzz(), user.canRespondToBuzz()]).toEqual(may);
});

it.each([
  [{ allowedContexts: [2, 1] }, { lastLoggedInMode: 0 }, 2],
  [{ allowedContexts: [2, 1] }, { lastLoggedInMode: '' }, 2],
  [{ allowedContexts: [2, 1] }, { lastLoggedInMode: 1 }, 1],
  [{ allowedContexts: [2] }, {}, undefined],
])('a user with %j and the record %j starts in context %s', (user, record, context) => {
  expect(new CorpUser(user).determineUserContext(record)).toBe(context);
});

it('tells administrators from others', () => {
  const of = (record: object) => new CorpUser(record);
  expect(of({ productPermissions: [5] }).canPerformOnlyCorpAdministration()).toBe(true);
  expect(of({ productPermissions: [5, 1] }).canPerformOnlyCorpAdministration()).toBe(false);
  expect(of({ allowedContexts: [3] }).isSuperAdmin()).toBe(true);
  expect(of({ allowedContexts: [3], restrictedAdminConfiguration: [1] }).isSuperAdmin()).toBe(false);
  expect(() => new K12User().canAddPrograms()).toThrow('canAddPrograms()');
  expect(() => of({ userName: 'ann' }).determineUserContext({ lastLoggedInMode: 0 })).toThrow(
    'ann has NO allowed',
  );
});

it('reads the profile', () => {
  const user = new CorpUser({ userName: 'Ann', userStatus: 0, dbPointer: 'GLEVO', userImage: 'a.b/c.png' });
  expect([user.userStatus, user.isMe('ANN'), user.isLoggingEnabled()]).toEqual([1, true, true]);
  expect(user.getThumbnailUrl()).toBe('a.b/c_th.png');
  expect(new (user.getSubjectModelClass())()).toBeInstanceOf(Skill);
  User.setUserSearchWidgetConfig('');
  expect(User.getUserSearchWidgetConfig()).toEqual([]);
});

it('reads the settings that are there, whatever stands between them', () => {
  const applicationSettings = [null, 'x', { settingId: Id.SELF_SERVICE_ENABLED, settingValue: true }];
  expect(new CorpUser({ applicationSettings }).isSelfServiceEnabled()).toBe(true);
  expect(new CorpUser({ applicationSettings: {} }).isSelfServiceEnabled()).toBe(false);
});
