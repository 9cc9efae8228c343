import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { expect, test, vi } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { CompletedStandaloneSurveyList } from './CompletedStandaloneSurveyList';

const list = vi.hoisted(() => ({ items: [] as { evaluationName: string }[], loadNextPage: () => {} }));
// The real list asks for the next page once it is scrolled, which needs a layout.
vi.mock('../../../ui/lists/List', () => ({ List: (props: typeof list) => void Object.assign(list, props) }));

const server = fakeServer({ evaluationMicroServiceAPIUrl: 'https://evaluation.test/' });

const named = (names: string) =>
  [...names].map((evaluationName) => ({ evaluationName, evaluationType: 3, completedOn: '2026-01-05' }));

test('further surveys come below those that are there, until somebody picks an order', async () => {
  signInWith({});
  server.answer('offset=0', named('TRPNLJHFDB'));
  server.answer('offset=10', named('CA'));
  const insets = { top: 0, bottom: 0, left: 0, right: 0 };
  render(
    <SafeAreaProvider initialMetrics={{ insets, frame: { x: 0, y: 0, width: 390, height: 844 } }}>
      <CompletedStandaloneSurveyList />
    </SafeAreaProvider>,
  );
  const shown = () => list.items.map(({ evaluationName }) => evaluationName).join('');
  await waitFor(() => expect(shown()).toBe('BDFHJLNPRT'));
  act(() => list.loadNextPage());
  await waitFor(() => expect(shown()).toBe('BDFHJLNPRTAC'));
  fireEvent.click(screen.getByRole('button', { name: 'Sort by A to Z' }));
  fireEvent.click(await screen.findByRole('radio', { name: 'Z to A' }));
  await waitFor(() => expect(shown()).toBe('TRPNLJHFDCBA'));
});
