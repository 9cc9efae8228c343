import { expect, test, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { MicroServiceUtil } from '../core/services/MicroServiceUtil';
import { StorageHelper } from '../core/storage/StorageHelper';
import { type RouteKey, RouteNames } from '../shell/RouteNames';
import { registerFeatures } from '../shell/registry';
import { openOnboarding } from './openOnboarding';

fakeServer();

const WEB: RouteKey = 'ONBOARDING_WEB_VIEW';
const STEPS: RouteKey = 'LXP_ONBOARDING_ROLE_SELECTION';

test.each([
  ['the web app, where there is one', 'In progress', true, [WEB, STEPS], WEB],
  ['the app’s own steps', 'In progress', false, [WEB, STEPS], STEPS],
  ['nowhere, while the steps are not built', 'In progress', false, [WEB], null],
  ['nowhere, when all is done', 'Completed', true, [WEB, STEPS], null],
  ['nowhere, when the organisation knows no such thing', undefined, true, [WEB, STEPS], null],
])('a new colleague is led to %s', async (_, listItemValue, hasWebApp, built, expected) => {
  const status = listItemValue ? { fieldName: 'Onboarding Status', listItemValue } : null;
  await StorageHelper.setItem(StorageHelper.keys.keyOnboardingStatus, JSON.stringify([status, null]));
  MicroServiceUtil.setMicroServiceApis(hasWebApp ? { TuvelleJourneyWebUrl: 'https://start.test/' } : {});
  const load = async () => () => null;
  registerFeatures([{ screens: Object.fromEntries(built.map((key) => [key, { load }])) }]);
  const navigation = { replace: vi.fn() };
  expect(await openOnboarding(navigation)).toBe(expected !== null);
  expect(navigation.replace.mock.calls.map(([name]) => name)).toEqual(expected ? [RouteNames[expected]] : []);
});
