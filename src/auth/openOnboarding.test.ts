import { expect, test, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { MicroServiceUtil } from '../core/services/MicroServiceUtil';
import { StorageHelper } from '../core/storage/StorageHelper';
import { type RouteKey, RouteNames } from '../shell/RouteNames';
import { fakeNavigation } from '../ui/gallery/fakeNavigation';
import { openOnboarding } from './openOnboarding';

fakeServer();

const WEB: RouteKey = 'ONBOARDING_WEB_VIEW';
const STEPS: RouteKey = 'LXP_ONBOARDING_ROLE_SELECTION';

test.each([
  ['the web app, where there is one', 'In progress', true, WEB],
  ['the app’s own steps', 'In progress', false, STEPS],
  ['nowhere, when all is done', 'Completed', true, null],
  ['nowhere, when the organisation knows no such thing', undefined, true, null],
])('a new colleague is led to %s', async (_, listItemValue, hasWebApp, expected) => {
  const status = listItemValue ? { fieldName: 'Onboarding Status', listItemValue } : null;
  await StorageHelper.setItem(StorageHelper.keys.keyOnboardingStatus, JSON.stringify([status, null]));
  MicroServiceUtil.setMicroServiceApis(hasWebApp ? { TuvelleJourneyWebUrl: 'https://start.test/' } : {});
  const navigation = fakeNavigation({ replace: vi.fn() });
  expect(await openOnboarding(navigation)).toBe(expected !== null);
  expect(navigation.replace.mock.calls.map(([name]) => name)).toEqual(expected ? [RouteNames[expected]] : []);
});
