import { useTabAnimation } from '@react-navigation/material-top-tabs';
import { TabActions, useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { Animated } from 'react-native';
import type { AppNavigation } from '../../core/Navigation';
import { deviceInfo } from '../../platform/device';

/** How far a page may be from its final place to count as arrived, in pages. Nobody sees the difference. */
const ARRIVED_WITHIN = 0.01;

/**
 * Whether a page can be used. In browsers, the pager reports a swiped tab only when its spring animation has
 * ended, a moment after the page seems to stand still. That report closes whatever was opened in the
 * meantime. So the page reports itself as soon as it has arrived, and until then no page can be pressed.
 */
export function useSwipedTab(
  navigation: AppNavigation,
  route: { key: string; name: string; params?: object },
): boolean {
  const isFocused = useIsFocused();
  const [isMoving, setMoving] = useState(false);
  const { position } = useTabAnimation();

  useEffect(() => {
    if (!deviceInfo.isBrowser) return;
    let place: Animated.Value | undefined;
    const end = () => {
      place?.removeAllListeners();
      place?.stopAnimation();
      place = undefined;
      setMoving(false);
    };
    const pass = (value: number) => {
      const at = Math.round(value);
      if (!place || Math.abs(value - at) > ARRIVED_WITHIN) return;
      end();
      const { key, index, routes } = navigation.getState();
      if (routes[at]?.key !== route.key || index === at) return;
      navigation.dispatch({ ...TabActions.jumpTo(route.name, route.params), target: key });
    };
    const stopHearing = [
      navigation.addListener('swipeStart', end),
      navigation.addListener('swipeEnd', () => {
        end();
        setMoving(true);
        place = new Animated.Value(-1);
        place.addListener(({ value }) => pass(value));
        // Listeners of the pager's own value are called only while a view is animated by it, so another value
        // follows it.
        Animated.timing(place, { toValue: position, duration: 0, useNativeDriver: false }).start();
      }),
    ];
    return () => {
      end();
      for (const stop of stopHearing) stop();
    };
  }, [navigation, position, route]);

  return isFocused && !isMoving;
}
