import { CommonActions, StackActions, StackRouter } from '@react-navigation/native';
import { vi } from 'vitest';
import { RouteNames } from '../src/shell/RouteNames';

/** A stack of screens that behaves as the app's own; `navigation` belongs to the last of them. */
export function fakeStack(...screens: string[]) {
  const routeNames = [...screens, ...Object.values(RouteNames)];
  const router = StackRouter({});
  const routes = screens.map((name) => ({ key: name, name }));
  const options = { routeNames, routeParamList: {}, routeGetIdList: {} };
  let state = router.getRehydratedState({ routes }, options);
  const own = screens.at(-1);
  const isFocused = () => state.routes[state.index].key === own;
  const listeners: Record<string, Set<() => void>> = { focus: new Set(), blur: new Set() };

  const dispatch = (action: any) => {
    const wasFocused = isFocused();
    const next = router.getStateForAction(state, { source: own, ...action }, options);
    if (next) state = router.getRehydratedState(next as typeof state, options);
    if (wasFocused !== isFocused()) for (const tell of listeners[wasFocused ? 'blur' : 'focus']) tell();
  };
  const actions = Object.fromEntries(
    Object.entries({ ...StackActions, ...CommonActions }).map(([name, create]) => [
      name,
      vi.fn((...args: any[]) => dispatch((create as any)(...args))),
    ]),
  );
  const navigation: any = {
    ...actions,
    dispatch,
    getState: () => state,
    isFocused,
    addListener: (event: string, listener: () => void) => {
      listeners[event]?.add(listener);
      return () => listeners[event]?.delete(listener);
    },
    setParams: vi.fn(),
    setOptions: vi.fn(),
  };
  return {
    navigation,
    /** The screens that are open now, by name. */
    open: () => state.routes.map(({ name }) => name),
    /** The parameters with which the screen in front was opened. */
    params: (): any => state.routes[state.index].params,
  };
}
