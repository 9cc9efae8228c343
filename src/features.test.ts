import { expect, test } from 'vitest';
import { registerFeatures } from './features';
import { type RouteKey, RouteNames } from './shell/RouteNames';
import { allFeatures, registry } from './shell/registry';

test('every screen of the main stack has its row', async () => {
  registerFeatures();
  await allFeatures();
  const keys = Object.keys(RouteNames) as RouteKey[];
  const mainStack = keys.slice(keys.indexOf('HOME_VIEW'), keys.indexOf('HOME_TAB_TRIGGER'));
  const both: RouteKey[] = [
    'GUEST_USER_LIVE_MODULE_VIEW',
    'JOIN_SESSION_ROUTE_VIEW',
    'LXP_ONBOARDING_ROLE_SELECTION',
    'ONBOARDING_WEB_VIEW',
  ];
  expect(Object.keys(registry.screens()).sort()).toEqual([...mainStack, ...both].sort());
});
