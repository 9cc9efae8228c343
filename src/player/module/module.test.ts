import { expect, it } from 'vitest';
import { Module } from '../../models/module/Module';
import { withProgress } from '../../modules/downloads/offlineProgress';
import { activityRouteParams } from './activityRouteParams';
import { canAccessActivity, markActivityConsumed } from './activityStates';
import { type OpenModule, openingOf, type SelectedModule } from './openingOf';

const { SELFPACED, CLASSROOM, LIVE, MOOC } = Module.ModuleTypes;

const activity = (activityId: number, more: object = {}) => ({
  activityId,
  name: `Activity ${activityId}`,
  isValid: true,
  isCompleted: false,
  isInProgress: false,
  ...more,
});
const reply = (more: object = {}) => ({
  moduleId: 9,
  moduleType: SELFPACED,
  activities: [activity(1), activity(2), activity(3)],
  ...more,
});
const open = (record: object, selected: Partial<SelectedModule> = {}, isHostedModule = false) =>
  openingOf(record, { moduleId: 9, moduleType: SELFPACED, ...selected }, { isHostedModule }) as OpenModule;
const idsOf = ({ activities }: OpenModule) => activities.map(({ activityId }) => activityId);

it.each([
  ['at the activity that was chosen', {}, { activityIdToTrigger: 2 }, [1, -1]],
  ['with the one to go on with', { activityIdToTrigger: 3 }, {}, [-1, 2]],
  ['at the chosen one, whatever comes next', { activityIdToTrigger: 3 }, { activityIdToTrigger: 2 }, [1, -1]],
  ['on the list once it is completed', { activityIdToTrigger: 3, completedOn: '2026-01-01' }, {}, [-1, -1]],
  ['on the list without anything to go on with', {}, {}, [-1, -1]],
])('opens a self-paced module %s', (_, record, selected, expected) => {
  const { indexToOpen, indexToStart } = open(reply(record), selected);
  expect([indexToOpen, indexToStart]).toEqual(expected);
});

it('reads ids and types that the server sends as text', () => {
  const asText = (id: number) => ({ ...activity(id), activityId: String(id), activityType: '8' });
  const record = {
    moduleType: '1',
    moduleId: '9',
    activities: [asText(1), asText(2)],
    completionPercentage: '100',
  };
  const opening = open(reply(record), { activityIdToTrigger: 2 });
  expect([opening.indexToOpen, opening.module.isSelfPaced()]).toEqual([1, true]);
  const selected = { moduleId: 9, moduleType: SELFPACED };
  const about = activityRouteParams({ index: 1, opening, selected, isHostedModule: false });
  expect(about).toMatchObject({ moduleId: 9, isCompleted: true, activity: { activityType: 8 } });
  const state = { ...activity(2), isInProgress: true } as any;
  const kept = withProgress(record as any, { activities: [state], activitiesVariants: [] });
  expect(kept.activities?.map((one) => one?.isInProgress)).toEqual([false, true]);
  expect(open({ errorCode: 'KOR_Module_001' }).kind).toBe('refused');
});

it('lists one part of a classroom module, and a single activity of a live one', () => {
  const activities = [
    activity(1, { mappingType: 1 }),
    activity(2, { mappingType: 3 }),
    activity(3, { mappingType: 3 }),
  ];
  const classroom = open(reply({ activities }), {
    moduleType: CLASSROOM,
    mappingType: 3,
    activityToTrigger: 3,
  });
  expect([idsOf(classroom), classroom.indexToOpen]).toEqual([[2, 3], 1]);
  const live = open(reply({ moduleType: LIVE }), { moduleType: LIVE, activityToTrigger: 2 });
  expect([idsOf(live), live.indexToOpen]).toEqual([[2], 0]);
  expect(live.module.getDisplayedActivityIdByIndex(0)?.activityId).toBe(2);
});

it('tells apart the reasons why a module can’t be opened', () => {
  const tagged = { discoverabilityData: { moduleTags: [{ tagName: 'pc-only-for-assessments' }] } };
  expect(open(reply(tagged))).toEqual({ kind: 'incompatible' });
  expect(open({ errorCode: 3 })).toMatchObject({ kind: 'refused', error: { errorCode: 3 } });
  const hosted = openingOf(
    { errorCode: 1, moduleData: { moduleId: 9 } },
    { moduleId: 9, moduleType: MOOC },
    { isHostedModule: true, moocModuleId: 4, moocPartnerId: 2 },
  );
  expect(hosted).toMatchObject({ error: { moduleData: { isHostedModule: true, moocModuleId: 4 } } });
});

it('opens activities only in their order if the module says so', () => {
  const activities = [activity(1), activity(2, { isMandatory: false }), activity(3), activity(4)];
  const access = (record: object) => {
    const { module, activities: list } = open(reply({ activities, ...record }));
    const before = list.map((_, index) => canAccessActivity(module, list, index));
    markActivityConsumed(module, list, 1, 1);
    return [before, list.map((_, index) => canAccessActivity(module, list, index))];
  };
  expect(access({})[0]).toEqual([true, true, true, true]);
  expect(access({ metaInformation: '{"maintainSequence":true}' })).toEqual([
    [true, false, false, false],
    [true, true, true, false],
  ]);
});

const inGroups = [
  activity(1, { mappingMetadata: { groupId: 'a', contentLanguage: 'en' } }),
  activity(2, { mappingMetadata: { groupId: 'a', contentLanguage: 'fr' } }),
  activity(3, { mappingMetadata: { groupId: 'b', contentLanguage: 'en' } }),
];

it('opens what a teacher launches, although the learner’s list has it in another language', () => {
  const activities = [activity(4), ...inGroups];
  const live = open(reply({ moduleType: LIVE, activities }), { moduleType: LIVE, activityToTrigger: 2 });
  expect([idsOf(live), live.indexToOpen]).toEqual([[1], 0]);
});

it('completes an activity with one of its language variants, and marks only the newest completion', () => {
  const { module, activities } = open(reply({ activities: inGroups }));
  markActivityConsumed(module, activities, 2, 1);
  expect(module.getActivityFromAVariantByIndexAndId(0, 2)).toMatchObject({ isCompleted: true });
  expect(Module.isMandatoryActivitiesCompleted(activities, module.activitiesVariants)).toBe(false);
  markActivityConsumed(module, activities, 3, 3);
  expect(Module.isMandatoryActivitiesCompleted(activities, module.activitiesVariants)).toBe(true);
  expect(activities.map((one) => one.isFirstTimeCompletion)).toEqual([false, true]);
  markActivityConsumed(module, activities, 1, 1);
  expect(activities[0].isFirstTimeCompletion).toBe(false);
});

it('opens the language variant that was read before, and uses each activity’s own estimated duration', () => {
  const activities = inGroups.map((one) => ({
    ...one,
    estimatedDuration: 60,
    isInProgress: one.activityId === 2,
  }));
  const selected = { moduleId: 9, moduleType: SELFPACED, activityIdToTrigger: 1, estimatedDuration: 90 };
  const opening = open(reply({ activities }), selected);
  const params = (index: number) => activityRouteParams({ index, opening, selected, isHostedModule: false });
  expect(params(0)).toMatchObject({
    activity: { activityId: 2 },
    displayedActivityId: 1,
    hasUserAccessedAnyVariantOfActivity: true,
    estimatedDuration: 90_000,
  });
  expect(params(1)).toMatchObject({
    activity: { activityId: 3 },
    isNewActivity: true,
    estimatedDuration: 60_000,
  });
});

it.each([
  ['variants', inGroups],
  ['plain activities', [1, 3, 2].map((id) => activity(id, { mappingMetadata: { contentLanguage: 'en' } }))],
])('saves progress to the right activities of the stored module, with %s', (_, activities) => {
  const { module, activities: list } = open(reply({ activities }));
  module.setActivityIsInProgress(0, 1);
  markActivityConsumed(module, list, 3, 3);
  const stored = withProgress({ moduleId: 9, activities: [activity(1), activity(2), activity(3)] }, module);
  expect(stored.activities).toMatchObject([
    { isInProgress: true, isCompleted: false },
    { isInProgress: false },
    { isInProgress: true, isCompleted: true, isConsumed: true },
  ]);
});
