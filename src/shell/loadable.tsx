import { type ComponentType, useEffect, useState } from 'react';
import { loadedNow, preload } from '../ui/pictures/useLoaded';
import { LoadFailedView } from './LoadFailedView';
import { LoadingView } from './LoadingView';
import type { Load } from './registry';

type State = { component?: ComponentType<any>; hasFailed?: boolean };

interface LoadableOptions {
  /** Nothing instead of a busy indicator: for small parts of a screen. */
  isQuiet?: boolean;
}

const kept = new WeakMap<Load, ComponentType<any>>();

/**
 * A component that loads its code when it is first shown. A failed load can be tried again, which
 * `React.lazy` never does.
 */
export function loadable<Props extends object>(load: Load<Props>, { isQuiet = false }: LoadableOptions = {}) {
  const known = kept.get(load);
  if (known) return known as ComponentType<Props>;

  // biome-ignore lint/correctness/noComponentHookFactories: made once for each loader, while modules load
  function Loadable(props: Props) {
    const [state, setState] = useState<State>(() => ({ component: loadedNow(load) }));
    const [attempt, setAttempt] = useState(0);

    // biome-ignore lint/correctness/useExhaustiveDependencies: each attempt asks anew
    useEffect(() => {
      if (state.component) return;
      let isMounted = true;
      preload(load).then(
        (component) => isMounted && setState({ component }),
        () => isMounted && setState({ hasFailed: true }),
      );
      return () => {
        isMounted = false;
      };
    }, [attempt]);

    const Component = state.component;
    if (Component) return <Component {...props} />;
    if (isQuiet) return null;
    if (!state.hasFailed) return <LoadingView />;
    const retry = () => {
      setState({});
      setAttempt(attempt + 1);
    };
    return <LoadFailedView hasRetried={attempt > 0} onRetry={retry} />;
  }

  kept.set(load, Loadable);
  return Loadable as ComponentType<Props>;
}
