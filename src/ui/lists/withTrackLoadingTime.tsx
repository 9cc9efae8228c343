import type { ComponentType } from 'react';
import { type LoadingTimeTracker, useTrackLoadingTime } from './useTrackLoadingTime';

/** Hands a component the load-time tracker as props. */
export const withTrackLoadingTime = <Props extends object>(
  Component: ComponentType<Props & LoadingTimeTracker>,
) =>
  function WithTrackLoadingTime(props: Props) {
    return <Component {...props} {...useTrackLoadingTime()} />;
  };
