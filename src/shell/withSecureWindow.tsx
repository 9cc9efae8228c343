import { useIsFocused } from '@react-navigation/native';
import type { ComponentType } from 'react';
import type { RouteName } from './RouteNames';
import { useSecureWindow } from './useSecureWindow';

/** Applies `useSecureWindow` to a screen, and passes on whether the screen has the focus. */
export const withSecureWindow = <Props extends { isFocused?: boolean }>(
  Screen: ComponentType<Props>,
  routeName: RouteName,
) =>
  function SecureWindow(props: Omit<Props, 'isFocused'>) {
    useSecureWindow(routeName);
    return <Screen {...(props as Props)} isFocused={useIsFocused()} />;
  };
