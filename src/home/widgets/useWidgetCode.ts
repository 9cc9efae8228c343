import { type ComponentType, useEffect, useState } from 'react';
import { logFailure } from '../../models/logFailure';
import type { Load } from '../../shell/registry';

const loaded = new Map<Load, ComponentType<any>>();

/** Loads a widget's component as soon as it is needed. A failed load can be retried. */
export function useWidgetCode(load: Load, isNeeded: boolean) {
  const [, setChanges] = useState(0);
  const [hasFailed, setFailed] = useState(false);
  const [hasRetried, setRetried] = useState(false);
  const isMissing = isNeeded && !hasFailed && !loaded.has(load);

  useEffect(() => {
    if (!isMissing) return;
    let isMounted = true;
    load().then(
      (component) => {
        loaded.set(load, component);
        if (isMounted) setChanges((count) => count + 1);
      },
      (failure) => {
        if (!isMounted) return;
        logFailure('App code', failure);
        setFailed(true);
      },
    );
    return () => {
      isMounted = false;
    };
  }, [isMissing, load]);

  return {
    Widget: isNeeded ? loaded.get(load) : undefined,
    hasFailed,
    hasRetried,
    retry: () => {
      setFailed(false);
      setRetried(true);
    },
  };
}
