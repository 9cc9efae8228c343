import { NavigationContext } from '@react-navigation/native';
import { act, render } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { orientation } from '../platform/orientation';
import { useFreeOrientation } from './useFreeOrientation';

const Activity = () => {
  useFreeOrientation();
  return null;
};

/** Opens an activity; the returned functions cover it, bring it back into view and remove it. */
function open() {
  let isFocused = true;
  const listeners = new Set<() => void>();
  const navigation: any = {
    isFocused: () => isFocused,
    addListener: (_: string, listener: () => void) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
  const { unmount } = render(
    <NavigationContext value={navigation}>
      <Activity />
    </NavigationContext>,
  );
  const focus = (isInFront: boolean) =>
    act(() => {
      isFocused = isInFront;
      for (const tell of [...listeners]) tell();
    });
  return { cover: () => focus(false), comeBack: () => focus(true), remove: unmount };
}

it('lets the phone turn in the activity in front, also after another one has closed over it', async () => {
  const done: string[] = [];
  vi.spyOn(orientation, 'lock').mockImplementation(async () => done.push('lock') > 0);
  vi.spyOn(orientation, 'unlock').mockImplementation(async () => done.push('unlock') > 0);
  const last = async () => {
    await new Promise((resolve) => setTimeout(resolve));
    return done.splice(0).at(-1);
  };
  const first = open();
  expect(await last()).toBe('unlock');
  first.cover();
  // A picture over the activity may be turned, too.
  expect(await last()).toBeUndefined();
  const second = open();
  second.cover();
  await last();
  first.comeBack();
  // A closed screen is removed only after its animation.
  second.remove();
  expect(await last()).toBe('unlock');
  first.remove();
  expect(await last()).toBe('lock');
});
