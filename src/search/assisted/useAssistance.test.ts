import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { SearchActions } from '../searchReducer';
import { useAssistance } from './useAssistance';

const server = fakeServer({ searchServiceUrl: 'https://search.test/' });

it('ignores a reply to an earlier text that comes last', async () => {
  signInWith({});
  server.answer('suggest', []);
  const dispatch = vi.fn();
  const { result } = renderHook(() => useAssistance(dispatch));
  const answerFirst = server.hold('autocomplete');
  act(() => void result.current.ask('blade'));
  await vi.waitFor(() => expect(server.sent).toHaveLength(1));

  server.answer('autocomplete', ['Sea survival']);
  act(() => void result.current.ask('sea'));
  const completions = () =>
    dispatch.mock.calls.flatMap(([{ type, payload }]) =>
      type === SearchActions.UPDATE_AUTO_COMPLETE ? [payload] : [],
    );
  await vi.waitFor(() => expect(completions()).toEqual([['Sea survival']]));
  await act(() => answerFirst(['Blade repair']));
  await act(() => new Promise((resolve) => setTimeout(resolve, 20)));
  expect(completions()).toEqual([['Sea survival']]);
});
