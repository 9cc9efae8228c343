import { type NavigationAction, StackActions } from '@react-navigation/native';
import type { Navigation } from '../../core/Navigation';
import type { ParamsOfName } from '../routes';

/** What lies in a tab belongs to the screen around it. */
function stackOf(navigation: Navigation): Navigation {
  const around = navigation.getState().type !== 'stack' && navigation.getParent();
  return around ? stackOf(around) : navigation;
}

/** An action that names its screen and its stack leaves all others alone; without a screen that is still open it does nothing. */
function actOnOwnScreen(navigation: Navigation, action: NavigationAction) {
  const stack = stackOf(navigation);
  // `dispatch` adds the screen itself.
  stack.dispatch({ ...action, target: stack.getState().key });
}

/**
 * For all that follows a reply or a timer: closes the screen of this `navigation`, also from beneath another one
 * that was opened meanwhile, and nothing else. A greater `count` takes the screens right below it along.
 */
export const closeOwnScreen = (navigation: Navigation, count = 1) =>
  actOnOwnScreen(navigation, StackActions.pop(count));

/** Likewise for a screen that gives way to the next one. */
export const replaceOwnScreen = <Name extends string>(
  navigation: Navigation,
  name: Name,
  params?: ParamsOfName<Name>,
) => actOnOwnScreen(navigation, StackActions.replace(name, params ?? {}));
