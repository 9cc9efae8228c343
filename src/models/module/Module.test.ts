import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ApplicationSettingId } from '../../core/settings/ids';
import type { ActivityRecord } from '../activity/Activity';
import { LearnerModule } from './LearnerModule';
import { Module } from './Module';
import type { ModuleRecord, PreRequisiteModule } from './ModuleFields';

const server = fakeServer();
const { SELFPACED, LIVE, MOOC, CLASSROOM, OJT, TRAINING } = Module.ModuleTypes;
const json = JSON.stringify;
const inDays = (days: number) => new Date(Date.now() + days * 86_400_000).toISOString();

beforeEach(() => {
  signInWith({});
  CurrentLanguage.languageKey = 'en';
});

it.each([
  [{ moduleType: SELFPACED }, '{term_selfpaced_module_1}'],
  [{ moduleType: LIVE }, '{term_live_module_1}'],
  [{ moduleType: MOOC, moocCourseProviderName: 'edX' }, 'edX'],
  [{ moduleType: MOOC }, '{term_mooc_module_1}'],
  [{ moduleType: OJT }, '{term_ojt_1}'],
  [{ moduleType: 'Live' }, 'Live'],
  [{ moduleType: TRAINING }, ''],
])('labels the module %j', (record, text) => {
  vi.spyOn(CurrentLanguage, 'stringTemplateParser').mockImplementation((marker) => marker ?? '');
  expect(new Module(record).getModuleTypeName()).toBe(text);
});

it('takes settings from the metadata and hosted partners from the provider list', () => {
  vi.spyOn(AppHelper, 'getMoocProviders').mockReturnValue([
    { partnerId: 4, partnerMeta: json({ isHostedModule: true, theme: 1 }) },
  ]);
  const metaInformation = json({ surveyId: null, selectedTheme: 3 });
  const module = new Module({ moduleId: 1, moocPartnerId: 4, surveyId: 9, metaInformation });
  expect([module.surveyId, module.selectedTheme]).toEqual([null, 3]);
  expect(module.hostedModuleInfo).toEqual({ isHostedModule: true, theme: 1 });
});

it.each<[string, ModuleRecord, boolean, boolean]>([
  ['due yesterday', { moduleDueDate: inDays(-1) }, false, false],
  [
    'locked since yesterday',
    { moduleDueDate: inDays(-1), metaInformation: json({ isDueLockNeeded: true }) },
    true,
    true,
  ],
  [
    'completed in time',
    { moduleDueDate: inDays(-1), metaInformation: json({ isDueLockNeeded: true }), isComplete: true },
    false,
    false,
  ],
  [
    'without the due date that would lock it',
    { moduleDueDate: '0001-01-01T00:00:00', metaInformation: json({ isDueLockNeeded: true }) },
    false,
    false,
  ],
  ['not accessible', { isAccessible: false }, false, true],
])('knows whether a module that is %s can be opened', (_, record, isExpired, isLocked) => {
  const module = new Module(record);
  expect([module.isModuleExpired(), module.isNotAllowedToOpenModule()]).toEqual([isExpired, isLocked]);
});

it.each([
  [50_000, false],
  [50_002, false],
  [50_001, true],
  [undefined, false],
])('a session with the provider %s is held outside the platform: %s', (moduleCourseType, isExternal) => {
  expect(new Module({ metaInformation: json({ moduleCourseType }) }).isExternalProvider).toBe(isExternal);
});

it('shows the videos of its theme', () => {
  const module = new Module({ metaInformation: json({ selectedTheme: 2 }) });
  const videos = [4, 5, 9].map((position) => module.getActivityCompletionUrl(position));
  expect(videos.map((url) => url.split('/').slice(-2).join('/'))).toEqual(['2/5.mp4', '2/1.mp4', '2/5.mp4']);
  vi.spyOn(PlatformHelper, 'isiOS').mockReturnValue(true);
  expect(module.getActivityCompletionUrl(0)).toMatch(/\/ios\/2\/1\.mp4$/);
});

const sessions = (...attendance: number[]) => ({
  sessionParticipationLog: attendance.map((one) => ({ attendance: one })),
});
it.each([
  ['no log', '', [false, false]],
  ['its own attendance', json({ batchId: 1, attendance: 0 }), [true, true]],
  ['some of its sessions', json({ batchId: 1, ...sessions(0, 1, 0) }), [true, false]],
  [
    'another batch',
    json({ batchId: 5, attendance: 1, additionalParticipationLogs: [{ batchId: 1, ...sessions(0) }] }),
    [true, true],
  ],
  [
    'only another batch',
    json({ batchId: 5, attendance: 0, additionalParticipationLogs: [] }),
    [false, false],
  ],
])('reads from %s whether the learner was present', (_, participationLog, [inAny, inAll]) => {
  const module = new Module({ participationLog, batchInfo: { batchId: 1 } });
  expect(module.isUserPresentInModule()).toBe(inAny);
  signInWith({
    [ApplicationSettingId.MODULES_CONFIGURATION]: {
      classroomModuleConfig: { considerAllSessionAttendanceForBatchCompletion: true },
    },
  });
  expect(module.isUserPresentInModule()).toBe(inAll);
});

it('knows who enrolled the learner, and who may leave', () => {
  const batchMetaData = (settings: object) =>
    json({ registrationClosingDate: inDays(-1), isUnenrollRestricted: true, ...settings });
  const module = new Module({
    audienceMeta: json({
      batchId: 5,
      enrollmentType: 1,
      additionalBatches: [{ batchId: 7, enrollmentType: 2 }],
    }),
    batchInfo: { batchId: 7, batchMetaData: batchMetaData({}) },
  });
  expect([5, 7, 8].map((id) => module.isUserSelfEnrolledToBatch(id))).toEqual([false, true, false]);
  expect(module.isUnenrollRestrictedFromBatch()).toBe(true);
  for (const settings of [
    { isNominationBatch: true },
    { registrationClosingDate: inDays(1) },
    { registrationClosingDate: '' },
  ]) {
    module.batchInfo = { batchId: 7, batchMetaData: batchMetaData(settings) };
    expect(module.isUnenrollRestrictedFromBatch()).toBe(false);
  }
});

const activity = (
  activityId: number,
  groupId: unknown,
  contentLanguage = 'en',
  more = {},
): ActivityRecord => ({
  activityId,
  mappingMetadata: json({ groupId, contentLanguage }),
  ...more,
});
const ids = (module: Module) => module.activities.map(({ activityId }) => activityId);

it('shows one language of each activity, ordered by group', () => {
  const activities = [
    activity(1, 20),
    activity(2, 10),
    activity(3, 'x'),
    activity(4, 10, 'hi'),
    activity(5, ''),
  ];
  const module = new Module({ activities });
  expect(ids(module)).toEqual([2, 1, 3, 5]);
  expect(module.getVariantInfoOfAnActivity(0).map(({ contentLanguage }) => contentLanguage)).toEqual([
    'en',
    'hi',
  ]);
  CurrentLanguage.languageKey = 'hi';
  expect(ids(new Module({ activities }))).toEqual([4, 1, 3, 5]);
  CurrentLanguage.languageKey = 'fr';
  expect(ids(new Module({ activities }))).toEqual([2, 1, 3, 5]);
});

it('remembers which language the learner opened last', () => {
  const activities = [activity(1, 1, 'en', { lastAccessedDate: '2024-01-01' }), activity(2, 1, 'hi')];
  const module = new Module({ activities });
  const preferred = () =>
    module.getPreferredActivityFromAVariant(module.getVariantInfoOfAnActivity(0))?.activityId;
  expect([preferred(), module.areAllActivitiesNotStarted()]).toEqual([1, true]);
  module.setActivityIsInProgress(0, 2);
  expect([preferred(), module.areAllActivitiesNotStarted()]).toEqual([2, false]);
});

const rows = (text: string) =>
  [...text].map((letter) => ({
    isMandatory: letter.toLowerCase() === 'm',
    isCompleted: letter === letter.toUpperCase(),
    isConsumed: letter === letter.toUpperCase(),
  })) as any[];

// m mandatory, o optional; capitals are completed.
it.each([
  ['', [], true],
  ['Mo', [], true],
  ['mO', [], false],
  ['Oo', [], false],
  ['om', [[{ isCompleted: false }], [{ isCompleted: false }, { isCompleted: true }]], true],
])('knows whether all that is mandatory in "%s" is done', (text, variants, isDone) => {
  expect(Module.isMandatoryActivitiesCompleted(rows(text), variants)).toBe(isDone);
});
it.each([
  ['Ooo', 1, false],
  ['OOo', 2, true],
  ['Mmo', 1, true],
  ['Mmo', 2, false],
  ['mmo', 1, false],
])('in "%s", activity %i is the last to complete: %s', (text, position, isLast) => {
  expect(Module.isThisTheLastActivityToComplete(rows(text), [], position, text.length)).toBe(isLast);
});
it.each([
  ['mm', 0, true],
  ['mo', 0, false],
  ['oo', 0, false],
  ['Mom', 1, true],
  ['mom', 1, false],
  ['om', 0, false],
  ['mm', 1, false],
])('in the fixed order "%s", activity %i opens the next: %s', (text, position, isOpen) => {
  const module = new Module({ metaInformation: json({ maintainSequence: true }) });
  expect(module.canAccessNextActivityWithRespectToRigidFlow(position, rows(text))).toBe(isOpen);
  expect(new Module().canAccessNextActivityWithRespectToRigidFlow(position, rows(text))).toBe(false);
});

it('finds prerequisites at any depth, also in a circle', () => {
  const first = { moduleId: 1, preRequisiteModules: [] as PreRequisiteModule[] };
  const second = { moduleId: 2, preRequisiteModules: [first] };
  first.preRequisiteModules.push(second);
  const module = new Module({ moduleId: 3, preRequisiteModules: [second] });
  expect(module.hasAsPreRequisite({ moduleId: 1 })).toBe(true);
  expect(module.hasAsPreRequisite({ moduleId: 1 }, true)).toBe(false);
  expect(module.hasAsPreRequisite({ moduleId: 9 })).toBe(false);
});

it.each<[ModuleRecord, string | null]>([
  [{ moduleType: SELFPACED, moduleState: 2, moduleDueDate: '2024-02-01' }, '2024-02-01'],
  [{ moduleType: SELFPACED, moduleState: 1, moduleDueDate: '2024-02-01' }, null],
  [
    { moduleType: LIVE, moduleState: 1, metaInformation: json({ scheduledDate: '2024-02-02' }) },
    '2024-02-02',
  ],
  [{ moduleType: LIVE, moduleState: 2, publishDate: '2024-02-03' }, '2024-02-03'],
  [{ moduleType: CLASSROOM, moduleDueDate: '2024-02-01' }, null],
])('orders %j by %s', (record, date) => {
  const expected = date && new Date(`${date}T00:00`);
  expect(new Module(record).dateMomentForOrdering).toEqual(expected);
  const { moduleDueDate, ...rest } = record;
  expect(new LearnerModule({ ...rest, completionDueDate: moduleDueDate }).getDateMomentForOrdering()).toEqual(
    expected,
  );
});

it('asks for a share link only where there can be one', async () => {
  server.answer('getSharableLinkForModule', '"https://link.test/1"');
  signInWith({}, { allowOffline: () => true });
  AppHelper.setOnlineStatus(false);
  expect(await Module.getSharableLink(5)).toBeUndefined();
  AppHelper.setOnlineStatus(true);
  expect(await Module.getSharableLink()).toBeUndefined();
  expect(server.sent).toEqual([]);
  const module = new Module({ moduleId: 5, name: 'Yaw' });
  module.shareUrl = (await Module.getSharableLink(5)) ?? '';
  expect(module.shareModuleData.metaData).toMatchObject({
    actionContext: 2,
    contextId: 5,
    actionUrl: 'https://link.test/1',
  });
  expect(server.lines()).toEqual(['GET api/module/getSharableLinkForModule/?moduleId=5']);
});
