import { render } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { signInWith } from '../../test/signInWith';
import { ApplicationSettingId as Id } from '../core/settings/ids';
import { provideRouteNames } from '../core/settings/routeNames';
import { screenCapture } from '../platform/screenCapture';
import { type RouteName, RouteNames } from './RouteNames';
import { useSecureWindow } from './useSecureWindow';

const focus = vi.hoisted(() => ({ isFocused: true }));
vi.mock('@react-navigation/native', () => ({ useIsFocused: () => focus.isFocused }));

const { HOME_TAB_TRIGGER, BUZZ_VIEW } = RouteNames;

function Screen({ name }: { name: RouteName }) {
  useSecureWindow(name);
  return null;
}

test('screenshots are allowed as the screen in front needs it, and stay unchanged on screens without a setting', () => {
  provideRouteNames(() => Object.values(RouteNames));
  const calls: string[] = [];
  vi.spyOn(screenCapture, 'allow').mockImplementation(async () => void calls.push('allow'));
  vi.spyOn(screenCapture, 'prevent').mockImplementation(async () => void calls.push('prevent'));
  const organisation = (listForScreenshots?: object) =>
    signInWith({ [Id.CLIENT_ENTITLEMENTS]: { appEntitlements: { listForScreenshots } } });

  organisation({ unlocked: [HOME_TAB_TRIGGER] });
  const home = render(<Screen name={HOME_TAB_TRIGGER} />);
  render(<Screen name={BUZZ_VIEW} />);
  expect(calls).toEqual(['allow', 'prevent']);
  focus.isFocused = false;
  home.rerender(<Screen name={HOME_TAB_TRIGGER} />);
  focus.isFocused = true;
  home.rerender(<Screen name={HOME_TAB_TRIGGER} />);
  expect(calls).toEqual(['allow', 'prevent', 'allow']);

  organisation();
  render(<Screen name={BUZZ_VIEW} />);
  expect(calls).toHaveLength(3);
});
