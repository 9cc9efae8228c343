import { renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { useOwnCommentInView } from './useOwnCommentInView';

it.each([
  [
    'the one just sent',
    [2, 3, 1],
    [
      [1, 7],
      [2, 9],
      [3, 7],
    ],
    1,
  ],
  [
    'none of somebody else',
    [1, 2],
    [
      [1, 7],
      [2, 9],
    ],
    undefined,
  ],
])('scrolls to %s', (_, order, authors, index) => {
  signInWith({}, { userId: 7 });
  const listed = (ids: number[]) =>
    ids.map((commentId) => ({ commentId, authorId: new Map(authors as [number, number][]).get(commentId)! }));
  const view = renderHook(useOwnCommentInView, { initialProps: listed([1]) });
  const scrollToIndex = vi.fn();
  view.result.current.list.current = { scrollToIndex } as any;
  view.result.current.expectOwn();
  view.rerender(listed(order));
  // Later loads leave the list where it is.
  view.rerender(listed(order));
  expect(scrollToIndex.mock.calls.map(([to]) => to.index)).toEqual(index === undefined ? [] : [index]);
});
