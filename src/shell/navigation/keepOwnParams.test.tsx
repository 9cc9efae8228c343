import {
  CommonActions,
  createNavigationContainerRef,
  type NavigationAction,
  NavigationContainer,
  StackActions,
  StackRouter,
} from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, render } from '@testing-library/react';
import { expect, it } from 'vitest';
import { keepOwnParams } from './keepOwnParams';

const router = StackRouter({});
const { getStateForAction } = { ...router, ...keepOwnParams(router) };
const options = { routeNames: ['home', 'profile', 'notices'], routeParamList: {}, routeGetIdList: {} };

function paramsAfter(...actions: NavigationAction[]) {
  let state = router.getInitialState(options);
  for (const action of actions) {
    state = router.getRehydratedState(getStateForAction(state, action as never, options)!, options);
  }
  return state.routes.map(({ name, params }) => [name, params]);
}

const { navigate, setParams } = CommonActions;

it('a screen that is opened again keeps the parameters that it has set itself, but not those of its first opener', () => {
  const opened = [navigate('profile', { from: 'menu', mode: 'read' }), setParams({ mode: 'edit', save: 1 })];
  const again = navigate('profile', { isAsked: true }, { pop: true });
  const expected = [
    ['home', undefined],
    ['profile', { mode: 'edit', save: 1, isAsked: true }],
  ];
  expect(paramsAfter(...opened, again)).toEqual(expected);
  expect(paramsAfter(...opened, navigate('notices'), again)).toEqual(expected);
  const closed = paramsAfter(...opened, StackActions.pop(), again);
  expect(closed).toEqual([
    ['home', undefined],
    ['profile', { isAsked: true }],
  ]);
});

const Stack = createStackNavigator();
const Page = () => null;

it('the header can still write to a ref that the screen has put into its parameters', () => {
  const container = createNavigationContainerRef();
  render(
    <NavigationContainer ref={container}>
      <Stack.Navigator UNSTABLE_router={keepOwnParams}>
        <Stack.Screen name="page" component={Page} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  const headerRef = { current: null };
  act(() => container.dispatch(setParams({ headerRef })));
  expect(container.getRootState()?.routes[0].params).toEqual({ headerRef });
  expect(Object.isFrozen(headerRef)).toBe(false);
});
