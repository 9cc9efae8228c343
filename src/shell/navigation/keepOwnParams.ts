import type { NavigationAction, NavigationState, PartialState, Router } from '@react-navigation/native';

interface OpenRoute {
  key?: string;
  params?: object;
  /** What its screen has set. While developing, the navigator freezes everything but `params`, also refs in it. */
  own?: { params: object };
}

/**
 * What a screen writes into its own route, as the buttons of its header, would be gone as soon as a notice opens it
 * once more. It stays, under what the new opener gives.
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
