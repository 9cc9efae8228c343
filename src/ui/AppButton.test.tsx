import { render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { AppHelper } from '../core/AppHelper';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { AppButton, type AppButtonProps, ButtonTypes } from './AppButton';

const { Theme } = CurrentTheme;
const css = (color: string) => {
  const [red, green, blue] = [1, 3, 5].map((at) => Number.parseInt(color.slice(at, at + 2), 16));
  return `rgba(${red}, ${green}, ${blue}, 1.00)`;
};

function look(props: Partial<AppButtonProps>) {
  render(<AppButton buttonNeutral title="Send" onPress={() => {}} {...props} />);
  const label = screen.getByText('Send');
  return [getComputedStyle(label.parentElement!).backgroundColor, getComputedStyle(label).color];
}

it.each<[string, Partial<AppButtonProps>, string | undefined, string, string]>([
  ['a plain one', {}, undefined, Theme.PRIMARYCOLOR, Theme.WHITE],
  ['an alarming one', { type: ButtonTypes.ALERT }, undefined, Theme.ALERT, Theme.WHITE],
  ['a disabled one', { type: ButtonTypes.SUCCESS, disabled: true }, undefined, Theme.GREY7, Theme.WHITE],
  ['an edition’s own', {}, 'isKigolGroup', '#EC691E', Theme.WHITE],
  ['an edition’s alarm', { type: ButtonTypes.ALERT }, 'isFutheisVorour', Theme.WHITE, Theme.ALERT],
  ['an edition’s disabled one', { disabled: true }, 'isThubend', Theme.ACCENTCOLOR, Theme.PRIMARYCOLOR],
])('the colours of a button: %s', (_, props, edition, fill, label) => {
  if (edition) vi.spyOn(AppHelper, edition as 'isThubend').mockReturnValue(true);
  expect(look(props)).toEqual([css(fill), css(label)]);
});

it('an iOS button is only its label, without a box, unless it is neutral', () => {
  vi.spyOn(PlatformHelper, 'isiOS').mockReturnValue(true);
  const [, color] = look({
    buttonNeutral: false,
    textStyle: { color: 'red' },
    containerStyle: { height: 99 },
  });
  expect(color).toBe(css(Theme.PRIMARYCOLOR));
  expect(screen.getByText('Send').parentElement).toBe(screen.getByRole('button'));
});

it('a button keeps its accessible name while a spinner replaces its title', () => {
  render(<AppButton buttonNeutral showSpinner title="Send" onPress={() => {}} />);
  expect(screen.queryByText('Send')).toBeNull();
  expect(screen.getByRole('button', { name: 'Send' }).getAttribute('aria-busy')).toBe('true');
});
