import { beforeEach, describe, expect, it, vi } from 'vitest';
import { PlatformHelper } from '../device/PlatformHelper';
import { session } from '../session/session';
import { AppStyleSheet } from './AppStyleSheet';
import { basePalette } from './basePalette';
import { ColorHelper } from './ColorHelper';
import { CurrentTheme } from './CurrentTheme';
import { fixedPalettes } from './fixedPalettes';
import { baseFontSize } from './fonts';
import { readableOn } from './readableOn';
import { themes } from './themes';

beforeEach(() => {
  session.setThemeColor(null);
  CurrentTheme.ThemeName('Korval');
});

describe('the palette', () => {
  it('lays the theme over the fixed groups, and those over the base palette', () => {
    expect(CurrentTheme.Theme).toEqual({ ...basePalette, ...fixedPalettes, ...themes.Korval });
    expect(CurrentTheme.Theme).toBe(CurrentTheme.Theme);
    CurrentTheme.ThemeName('Basic');
    expect(CurrentTheme.Theme.PRIMARYCOLOR).toBe(themes.Basic?.PRIMARYCOLOR);
    CurrentTheme.ThemeName('toString');
    expect(CurrentTheme.Theme).toEqual({ ...basePalette, ...fixedPalettes });
  });

  it('uses the organisation’s brand colour until another theme is set', () => {
    const branded = {
      PRIMARYCOLOR: '#A1b2C3',
      MAIN_BOTTOM_BAR: '#A1b2C3',
      ANDROIDNOTIFICATIONCOLOR: '#A1b2C3',
      APP_GRADIENT: ['#A1b2C3', '#A1b2C3'],
    };
    session.setThemeColor('#A1b2C3');
    expect(CurrentTheme.Theme).toMatchObject(branded);
    session.setThemeColor('');
    expect(CurrentTheme.Theme).toMatchObject(branded);
    CurrentTheme.ThemeName('Korval');
    expect(CurrentTheme.Theme.PRIMARYCOLOR).toBe(basePalette.PRIMARYCOLOR);
  });

  it.each(['blue', '#fff', '#12345', '#11223344', ' #112233', 'rgb(1,2,3)', 'null'])(
    'ignores the brand colour %j, which screens could not use',
    (color) => {
      session.setThemeColor(color);
      expect(CurrentTheme.Theme.PRIMARYCOLOR).toBe(basePalette.PRIMARYCOLOR);
    },
  );
});

it.each([
  [0.75, 12],
  [1, 14],
  [1.5, 14],
  [2, 14],
  [2.625, 14],
  [3, 16],
  [3.5, 16],
  [4, 14],
])('has a base font size for the pixel ratio %d', (ratio, size) => expect(baseFontSize(ratio)).toBe(size));

it('lets the running platform’s styles override the common ones', () => {
  const entry = { paddingVertical: 10, android: { paddingVertical: 5 } };
  const onlyiOS = { margin: 1, ios: { margin: 2 } };
  expect(AppStyleSheet.create({ entry, onlyiOS })).toEqual({
    entry: { paddingVertical: 5 },
    onlyiOS: { margin: 1 },
  });
  vi.spyOn(PlatformHelper, 'isiOS').mockReturnValue(true);
  expect(AppStyleSheet.create({ entry, onlyiOS })).toEqual({
    entry: { paddingVertical: 10 },
    onlyiOS: { margin: 2 },
  });
});

it('reads colours in every form that palettes use', () => {
  expect(ColorHelper(`${basePalette.PRIMARYCOLOR}00`).css()).toMatch(/, 0\)$/);
  expect(ColorHelper('grey').alpha(0.5).css()).toBe('rgba(128, 128, 128, 0.5)');
  expect(ColorHelper(ColorHelper('rgba(109, 99, 193,1)')).hex()).toBe('#6d63c1');
  expect([
    ColorHelper.valid('transparent'),
    ColorHelper.valid('no colour'),
    ColorHelper.valid(undefined),
  ]).toEqual([true, false, false]);
  expect(() => ColorHelper('no colour')).toThrow('no colour');
});

it('replaces a text colour that could not be read on its background', () => {
  expect(readableOn('#1D3038', '#F2B84B')).toBe('#F2B84B');
  expect(readableOn('#1D3038', '#C4353C')).toBe('#FFFFFF');
  expect(readableOn('#FFFFFF')).toBe('#000000');
});
