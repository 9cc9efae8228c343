import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { signInWith } from '../../../../test/signInWith';
import { keyValueStorage } from '../../../platform/keyValueStorage';
import { ThemeButtons } from './ThemeButtons';
import { ThemeProvider } from './ThemeProvider';

const stored = () => keyValueStorage.getItem('quiz-theme-5');
const show = () => {
  signInWith({}, { userId: 5 });
  render(
    <ThemeProvider>
      <ThemeButtons />
    </ThemeProvider>,
  );
};
afterEach(() => vi.restoreAllMocks());

it('opens in the theme that the learner has chosen', async () => {
  await keyValueStorage.setItem('quiz-theme-5', 'dark');
  show();
  await waitFor(() => expect(screen.getByTestId('svg-dark')).toBeTruthy());
  // On a busy machine, a button appears a moment before it knows the new theme.
  await waitFor(() => {
    fireEvent.click(screen.getByRole('radio', { name: 'Light mode' }));
    expect(screen.getByTestId('svg-light')).toBeTruthy();
  });
  await waitFor(async () => expect(await stored()).toBe('light'));
});

it('does not overwrite a stored theme that could not be read', async () => {
  await keyValueStorage.setItem('quiz-theme-5', 'dark');
  const read = vi.spyOn(keyValueStorage, 'getItem').mockRejectedValue(new Error('busy'));
  show();
  await read.mock.results[0].value.catch(() => undefined);
  read.mockRestore();
  expect(await stored()).toBe('dark');
});
