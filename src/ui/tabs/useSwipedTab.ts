import { useTabAnimation } from '@react-navigation/material-top-tabs';
import { TabActions, useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { Animated } from 'react-native';
import type { AppNavigation } from '../../core/Navigation';
import { deviceInfo } from '../../platform/device';

/** As near to its place, in pages, as makes no difference to the eye. */
const STANDS = 0.01;

/**
 * Whether a page can be used. A browser's pager names the tab that was swiped to only when its spring has come to
 * rest, half a second after the page stands, and whatever was opened meanwhile closes. So the page that stands names
 * itself, and until then none can be pressed.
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
      if (!place || Math.abs(value - at) > STANDS) return;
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
        // The pager's own value speaks only while something is drawn by it.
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
