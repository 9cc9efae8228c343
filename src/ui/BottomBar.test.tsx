import { render, screen } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, it } from 'vitest';
import { BottomBar } from './BottomBar';
import { HasBottomPadding } from './bottomPadding';
import { AppModalBox } from './dialogs/AppModalBox';

const renderWithInset = (bottom: number, isClear: boolean, content: React.ReactNode) =>
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom, left: 0, right: 0 }}>
      <HasBottomPadding value={isClear}>{content}</HasBottomPadding>
    </SafeAreaInsetsContext>,
  );

it.each([
  ['grows by what the device covers', 48, false, true, '96px', '52px'],
  ['stays as it is where nothing is covered', 0, false, true, '48px', ''],
  ['stays as it is above the main tabs', 48, true, true, '48px', ''],
  ['stays as it is above another bar', 48, false, false, '48px', ''],
])('a bottom bar %s', (_, bottom, isClear, isLast, height, paddingBottom) => {
  renderWithInset(
    bottom,
    isClear,
    <BottomBar isBare isLast={isLast} style={{ height: 48, padding: 4 }} testID="bar" />,
  );
  const { style } = screen.getByTestId('bar');
  expect([style.height, style.paddingBottom]).toEqual([height, paddingBottom || style.paddingTop]);
});

it.each([
  ['ends above what the device covers', 48, { padding: 20 }, '68px'],
  ['keeps its padding where nothing is covered', 0, { padding: 20 }, '20px'],
  ['may see to it by itself', 48, { paddingBottom: 0 }, '0px'],
])('a dialog at the bottom of the window %s', (_, bottom, style, padding) => {
  // The page is clear of the system's bar, as above the main tabs. But the dialog covers the tabs, and has to
  // leave that room itself.
  renderWithInset(
    bottom,
    true,
    <AppModalBox isOpen position="bottom" style={style}>
      {null}
    </AppModalBox>,
  );
  expect(screen.getByTestId('appModal').style.paddingBottom).toBe(padding);
});
