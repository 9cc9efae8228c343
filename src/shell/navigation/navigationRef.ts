import {
  createNavigationContainerRef,
  type NavigationState,
  type PartialState,
} from '@react-navigation/native';
import type { ParamsOfName } from '../routes';

/** The root container, for code that has no navigation of its own. */
export const navigationRef = createNavigationContainerRef<any>();

type Screens = NavigationState | PartialState<NavigationState>;

/** The navigators that contain the screen in front, from the outermost to the innermost. */
export function openNavigators(): Screens[] {
  const found: Screens[] = [];
  let state: Screens | undefined = navigationRef.isReady() ? navigationRef.getRootState() : undefined;
  while (state) {
    found.push(state);
    state = state.routes[state.index ?? 0].state;
  }
  return found;
}

let isReady = false;
let pending: { name: string; params?: object } | null = null;

const go = (name: string, params?: object) => (navigationRef.navigate as any)(name, params, { pop: true });

export function onNavReady() {
  isReady = true;
  if (pending && navigationRef.isReady()) {
    const { name, params } = pending;
    pending = null;
    go(name, params);
  }
}

/** Navigates as soon as the navigator is ready. Until then, only the latest call counts. */
export function nav<Name extends string>(name: Name, params?: ParamsOfName<Name>) {
  if (isReady && navigationRef.isReady()) go(name, params);
  else pending = { name, params };
}
