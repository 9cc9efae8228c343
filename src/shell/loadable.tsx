import { type ComponentType, useEffect, useState } from 'react';
import { logFailure } from '../models/logFailure';
import { loadedNow, preload } from '../ui/pictures/useLoaded';
import { LoadFailedView } from './LoadFailedView';
import { LoadingView } from './LoadingView';
import type { Load } from './registry';

type State = { component?: ComponentType<any>; hasFailed?: boolean };

interface LoadableOptions {
  /**
   * Shows nothing while the code loads, nor if that fails: for small parts of a screen, and for boxes whose code
   * `useLazyBox` has loaded.
   */
  isQuiet?: boolean;
}

const components = new WeakMap<Load, ComponentType<any>>();

/** A component that loads its code when it is first shown. Unlike `React.lazy`, it can try again. */
export function loadable<Props extends object>(load: Load<Props>, { isQuiet = false }: LoadableOptions = {}) {
  const known = components.get(load);
  if (known) return known as ComponentType<Props>;

  // biome-ignore lint/correctness/noComponentHookFactories: created once for each loader, then reused
  function Loadable(props: Props) {
    const [state, setState] = useState<State>(() => ({ component: loadedNow(load) }));
    const [attempt, setAttempt] = useState(0);

    // biome-ignore lint/correctness/useExhaustiveDependencies: runs for each attempt
    useEffect(() => {
      if (state.component) return;
      let isMounted = true;
      preload(load).then(
        (component) => isMounted && setState({ component }),
        (failure) => {
          if (!isMounted) return;
          logFailure('App code', failure);
          setState({ hasFailed: true });
        },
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

  components.set(load, Loadable);
  return Loadable as ComponentType<Props>;
}
