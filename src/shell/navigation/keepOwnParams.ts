import type { NavigationAction, NavigationState, PartialState, Router } from '@react-navigation/native';

interface OpenRoute {
  key?: string;
  params?: object;
  /**
   * Parameters that the screen has set itself. They are in an object named `params` because development
   * builds freeze everything else in a route, including refs.
   */
  own?: { params: object };
}

/**
 * A screen writes into its own route, for example the buttons of its header. These parameters would be lost
 * when a notification opens the same screen again. So they are kept; the new opener's override them.
 */
export function keepOwnParams<State extends NavigationState, Action extends NavigationAction>(
  router: Router<State, Action>,
): Partial<Router<State, Action>> {
  return {
    getStateForAction(state, action, options) {
      const next = router.getStateForAction(state, action, options);
      if (!next) return null;
      const before = new Map(state.routes.map(({ key, params }) => [key, params]));
      const routes = (next.routes as OpenRoute[]).map((route) => {
        const { key = '', params, own } = route;
        if (!before.has(key) || before.get(key) === params) return route;
        if (action.type !== 'SET_PARAMS')
          return own ? { ...route, params: { ...own.params, ...params } } : route;
        const { params: set } = action.payload as { params: object };
        return { ...route, own: { params: { ...own?.params, ...set } } };
      });
      return { ...next, routes } as State | PartialState<State>;
    },
  };
}
