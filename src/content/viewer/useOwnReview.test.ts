import { renderHook, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { useOwnReview } from './useOwnReview';

const server = fakeServer();

it('finds the own review of a completed item behind those of many others, without asking for ever', async () => {
  signInWith({}, { userId: 5 });
  const from = (first: number) =>
    Array.from({ length: 10 }, (_, index) => ({ userId: first + index, rating: 4 }));
  const answer = (path: string, results: object[]) => server.answer(path, { results, totalCount: 40 });
  answer('c4/reviews?skip=0', from(100));
  answer('c4/reviews?skip=10', from(200));
  answer('c4/reviews?skip=20', [{ userId: 5, rating: 2 }]);
  answer('c5/reviews?skip=0', from(100));
  answer('c5/reviews?skip=10', []);

  const { result, rerender } = renderHook(([id, isCompleted]) => useOwnReview(id, isCompleted), {
    initialProps: ['c4', false] as [string, boolean],
  });
  await waitFor(() => expect(server.sent).toHaveLength(1));
  rerender(['c4', true]);
  await waitFor(() => expect(result.current.ownReview?.rating).toBe(2));
  rerender(['c5', true]);
  await waitFor(() => expect(server.sent).toHaveLength(5));
  expect(result.current.ownReview).toBeUndefined();
});
