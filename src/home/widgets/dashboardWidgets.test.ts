import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ApplicationSettingId } from '../../core/settings/ids';
import { registerFeatures } from '../../shell/registry';
import { getDashboardWidgets } from './dashboardWidgets';

const on = { enabled: true };
const offered = { isTeamsAvailable: true, canShowCoachingModule: true };

function open(dashboardConfig: object, entitlements = {}, user = {}) {
  const appEntitlements = { dashboardConfig, ...entitlements };
  signInWith({ [ApplicationSettingId.CLIENT_ENTITLEMENTS]: { appEntitlements } }, user);
  return getDashboardWidgets();
}
const keysOf = (...options: Parameters<typeof open>) =>
  open(...options)
    .map(({ key }) => key)
    .filter((key) => key !== 'lastEmptyWidget');

beforeEach(() => {
  const known =
    'skills mySkills todo customtodo completed myTeams trending coaching learningProgress customModulesCount';
  const row = { load: async () => () => null };
  const widgets = Object.fromEntries(known.split(' ').map((key) => [key, row]));
  registerFeatures([{ widgets }]);
});
afterEach(() => {
  registerFeatures([]);
  vi.restoreAllMocks();
  CurrentLanguage.languageKey = 'en';
});

it('lists the widgets that are switched on and available, in the configured order', () => {
  const config = {
    title: 'Home',
    todo: on,
    skills: { enabled: false },
    unheardOf: on,
    completed: on,
    trending: on,
    myTeams: on,
    coaching: on,
    customModulesCount7: on,
  };
  expect(keysOf(config, { ...offered, isTeamsAvailable: false })).toEqual([
    'todo',
    'trending',
    'customModulesCount7',
  ]);
  const manager = { hasReportees: true };
  expect(keysOf(config, { ...offered, isTrendingModulesAvailable: false }, manager)).toEqual([
    'todo',
    'myTeams',
    'coaching',
    'customModulesCount7',
  ]);
  expect(open({ skills: { enabled: false } })).toEqual([]);
});

it.each([
  [{ 7: 'a' }, true],
  [{ 7: 'b' }, false],
  [{}, false],
  [{}, true, null],
  [{ 7: 'b' }, false, null],
])('with the profile fields %j, a widget for "a" is shown: %s', (fields, isShown, ...more) => {
  const skills = { ...on, udfAssociations: { 7: ['a', ...more] } };
  const user = { getUserUdfAssociation: () => fields };
  expect(keysOf({ skills }, {}, user)).toEqual(isShown ? ['skills'] : []);
});

it('accepts a single value in place of a list of values', () => {
  const skills = { ...on, udfAssociations: { 7: 5 } };
  const seenWith = (value: unknown) =>
    keysOf({ skills }, {}, { getUserUdfAssociation: () => ({ 7: value }) });
  expect([seenWith(5), seenWith(6)]).toEqual([['skills'], []]);
});

it('tells widgets what they need to know of each other, with titles in the current language', () => {
  CurrentLanguage.languageKey = 'fr';
  const todo = { ...on, title: 'To do', locale: { title: { fr: 'À faire' } } };
  const config = { title: 'Home', learningProgress: on, todo, customtodo: { enabled: false } };
  const [progress, list] = open(config);
  expect(list).toMatchObject({ title: 'À faire', hasCustomTodo: true });
  expect(list.logInfo).toEqual({
    module: 'LANDING PAGE',
    logSender: 'My To-Do Widget',
    logText: 'My To-Do Widget Loaded',
  });
  expect(progress).toMatchObject({ title: 'Home', todo: { enabled: true, key: 2 } });

  expect(open({ title: 'Home', learningProgress: { ...on, title: '' } })[0]).toMatchObject({ title: '' });
  // This widget has its own heading, which must not change once it has loaded.
  expect(open({ mySkills: { ...on, title: 'Growth' } })[0]).toMatchObject({ title: 'My skills' });
});
