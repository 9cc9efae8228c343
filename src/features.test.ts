import { CommonActions, StackRouter } from '@react-navigation/native';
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
  expect(
    Object.keys(registry.screens()).sort(),
    'Each screen needs a name in the main stack of src/shell/RouteNames.ts, and a feature that src/homeFeatures.ts names.',
  ).toEqual([...mainStack, ...both].sort());
});

const module = (moduleId: number) => ({ moduleData: { moduleId } });

test.each<[RouteKey, object, object]>([
  [
    'COACHING_CREATION_VIEW',
    { reporteeItem: { userId: 1 }, metricType: [{ metricId: 1 }] },
    { reporteeItem: { userId: 1 }, metricType: [{ metricId: 2 }] },
  ],
  ['ENROLL_REPORTEES_TO_MODULE', module(1), module(2)],
  ['ADD_TEAM_VIEW', { teamData: { teamId: 1 } }, { onTeamCreated: () => undefined }],
  ['CREATE_BUZZ_VIEW', {}, { buzzCreatePreReq: { buzzPostShareType: 3, contextId: 1 } }],
  ['SEARCH_VIEW', { searchText: 'blade' }, { searchText: 'rescue' }],
])('%s keeps what was entered there when it is opened for something else', async (key, first, second) => {
  registerFeatures();
  await allFeatures();
  const { [key]: name, HOME_VIEW: home } = RouteNames;
  const router = StackRouter({});
  const routeGetIdList = { [name]: registry.screens()[key]!.getId };
  const options = { routeNames: [home, name], routeParamList: {}, routeGetIdList };
  let state = router.getInitialState(options);
  for (const params of [first, second, first]) {
    const open = CommonActions.navigate(name, params, { pop: true });
    state = router.getRehydratedState(router.getStateForAction(state, open, options)!, options);
    if (params === second)
      expect(state.routes.map((route) => route.params)).toEqual([undefined, first, second]);
  }
  // Opening the first one again goes back to its form.
  expect(state.routes.map((route) => route.params)).toEqual([undefined, first]);
});
