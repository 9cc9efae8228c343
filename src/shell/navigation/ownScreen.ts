import { type NavigationAction, StackActions } from '@react-navigation/native';
import type { Navigation } from '../../core/Navigation';
import type { ParamsOfName } from '../routes';

/** The stack that a screen belongs to; for a view in a tab, the stack around the tabs. */
function stackOf(navigation: Navigation): Navigation {
  const around = navigation.getState().type !== 'stack' && navigation.getParent();
  return around ? stackOf(around) : navigation;
}

/**
 * Dispatches an action for this screen and its stack only. Other screens are not affected, and nothing
 * happens if the screen has been closed.
 */
function actOnOwnScreen(navigation: Navigation, action: NavigationAction) {
  const stack = stackOf(navigation);
  // `dispatch` adds the key of the screen itself.
  stack.dispatch({ ...action, target: stack.getState().key });
}

/**
 * For code that runs after a reply or a timer. Closes only the screen of this `navigation`, even if another
 * one has been opened over it. With a greater `count`, the screens directly below close, too.
 */
export const closeOwnScreen = (navigation: Navigation, count = 1) =>
  actOnOwnScreen(navigation, StackActions.pop(count));

/** For code that runs after a reply or a timer. Replaces only the screen of this `navigation`. */
export const replaceOwnScreen = <Name extends string>(
  navigation: Navigation,
  name: Name,
  params?: ParamsOfName<Name>,
) => actOnOwnScreen(navigation, StackActions.replace(name, params ?? {}));
