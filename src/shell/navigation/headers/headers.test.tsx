import { render, screen } from '@testing-library/react';
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { signInWith } from '../../../../test/signInWith';
import { ApplicationSettingId as Id } from '../../../core/settings/ids';
import { registerFeatures } from '../../../features';
import { fakeNavigation } from '../../../ui/gallery/fakeNavigation';
import { type RouteKey, RouteNames } from '../../RouteNames';
import { allFeatures, registry } from '../../registry';
import { commonHeader } from './commonHeader';

beforeAll(async () => {
  registerFeatures();
  await allFeatures();
});
beforeEach(() => signInWith({}, { disableProfileEdit: () => false }));

const steps: string[] = [];
const step = (name: string, answer?: unknown) => () => {
  steps.push(name);
  return answer;
};
const navigation = fakeNavigation({
  goBack: step('pop'),
  popTo: (name: string) => steps.push(name),
  navigate: (name: string) => steps.push(name),
});

/** The route's header as the stack draws it. */
function drawHeader(key: RouteKey, params?: object) {
  const props = { navigation, route: { key, name: RouteNames[key], params } };
  const { header } = registry.screens()[key]!;
  const options = { ...commonHeader(props), ...(typeof header === 'function' ? header(props) : header) };
  render(
    <>
      {options.headerLeft?.({ canGoBack: true } as any)}
      {options.headerRight?.({} as any)}
    </>,
  );
  return options;
}

const { HOME_VIEW } = RouteNames;

test.each<[RouteKey, object, string[]]>([
  ['CALENDAR_VIEW', { isDeepLinking: true }, ['pop']],
  ['MY_REPORTEES_VIEW', {}, ['pop']],
  ['MY_REPORTEES_VIEW', { isDeepLinking: true }, [HOME_VIEW]],
  ['BUZZ_VIEW', { onGoBack: step('told') }, ['told', 'pop']],
  ['BUZZ_VIEW', { isDeepLinking: true }, [HOME_VIEW]],
  ['JOURNEY_VIEW', {}, [HOME_VIEW]],
  ['JOURNEY_DETAILS_VIEW', {}, ['pop']],
  ['JOURNEY_DETAILS_VIEW', { isDeepLinking: true }, [HOME_VIEW]],
  ['COACHING_CREATION_VIEW', { handleBack: step('screen') }, ['screen']],
  ['COACHING_CREATION_VIEW', {}, ['pop']],
  ['ADAPTIVE_ASSESMENT_WEB_VIEW', {}, ['pop']],
  ['ADAPTIVE_ASSESMENT_WEB_VIEW', { onClose: step('closed') }, ['closed']],
  ['ADAPTIVE_ASSESMENT_WEB_VIEW', { onClose: step('closed'), isDripJourney: true }, ['closed', 'pop']],
  ['MOOC_MODULE_VIEW', {}, ['pop']],
  ['MOOC_MODULE_VIEW', { backPress: step('page', true) }, ['page']],
  ['MOOC_MODULE_VIEW', { backPress: step('page', false) }, ['page', 'pop']],
  ['MODULE_DETAILS_VIEW', { onModuleItemClose: step('closed') }, ['closed', 'pop']],
  ['MODULE_DETAILS_VIEW', { isFromFlip: true, toSkillInfo: step('two back') }, ['two back']],
  ['MODULE_DETAILS_VIEW', { isFromFlip: true, isDeepLinking: true }, [HOME_VIEW]],
  ['CONTEST_VIEW', { onBack: step('back') }, ['back']],
  ['CONTEST_VIEW', {}, [HOME_VIEW]],
])('back from %s with %o', (key, params, expected) => {
  steps.length = 0;
  drawHeader(key, params);
  screen.getByTestId('header-back').click();
  expect(steps).toEqual(expected);
});

const noop = () => {};
const locked = { disableProfileEdit: () => true };
const share = { openShareModal: noop };

test.each<[RouteKey, object | undefined, string[], object?, object?]>([
  ['CALENDAR_VIEW', { handleSwitch: noop }, ['Show as list']],
  ['CALENDAR_VIEW', { handleSwitch: noop, currentView: 1, views: { LIST_VIEW: 1 } }, ['Show as calendar']],
  ['CLASSROOM_MODULE_VIEW', share, ['Share']],
  ['CLASSROOM_MODULE_VIEW', { ...share, fetchingBuzzOptionsForShare: true }, ['Share (off)']],
  [
    'CLASSROOM_MODULE_VIEW',
    { showBarcodeScanner: true },
    ['Scan QR code (off)'],
    {},
    { enableShareUrl: false },
  ],
  ['ARTIFACT_VIEW', { onPressRateIcon: noop }, ['Rate (off)', 'Share (off)']],
  ['MY_PROFILE_VIEW', { canBeginFaceCaptureDirectly: true }, []],
  ['MY_PROFILE_VIEW', { mode: 1, onPress: noop }, ['Edit']],
  ['MY_PROFILE_VIEW', { mode: 2, onPress: noop }, ['Update']],
  ['MY_PROFILE_VIEW', { mode: 2, onPress: noop, isUpdating: true }, ['Update (off)']],
  ['MY_PROFILE_VIEW', { mode: 1, onPress: noop }, [], locked],
  [
    'MY_PROFILE_VIEW',
    { mode: 1, onPress: noop },
    ['Edit'],
    locked,
    { isPictureOnlyEditable: true, canEditOnlyPassword: true },
  ],
  ['ADD_TEAM_VIEW', { createCallBack: noop }, ['Create']],
  [
    'ADD_TEAM_VIEW',
    { createCallBack: noop, isInEditMode: true, isTeamUpdateInProgress: true },
    ['Done (off)'],
  ],
])('%s with %o offers %o', (key, params, expected, user = {}, appEntitlements = {}) => {
  signInWith({ [Id.CLIENT_ENTITLEMENTS]: { appEntitlements } }, { disableProfileEdit: () => false, ...user });
  drawHeader(key, params);
  const controls = screen.queryAllByRole('button').filter((one) => one.dataset.testid !== 'header-back');
  const isOff = (control: HTMLElement) => control.getAttribute('aria-disabled') === 'true';
  expect(controls.map((one) => one.getAttribute('aria-label') + (isOff(one) ? ' (off)' : ''))).toEqual(
    expected,
  );
});

test('a profile that still needs its first password has no back control', () => {
  drawHeader('MY_PROFILE_VIEW', { isInitialPasswordReDirect: true });
  expect(screen.queryByTestId('header-back')).toBeNull();
});

test.each<[RouteKey, object | undefined, string]>([
  ['CALENDAR_VIEW', undefined, 'Calendar'],
  ['USER_SELECTION_LIST', { title: 'Pick a coach' }, 'Pick a coach'],
  ['USER_SELECTION_LIST', {}, 'Select people'],
  ['MOOC_MODULE_VIEW', { selectedModule: { name: 'Welding' } }, 'Welding'],
  ['PDF_VIEWER', undefined, ''],
])('%s with %o is titled %s', (key, params, title) => {
  expect(drawHeader(key, params).title).toBe(title);
});
