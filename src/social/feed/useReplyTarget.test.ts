import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { useDraft } from '../../ui/useDraft';
import { useReplyTarget } from './useReplyTarget';
import { commentDrafts } from './write/commentDrafts';

const comment = { commentId: 9, authorId: 2, commentedUserName: 'Kofi' };
const openPost = () => renderHook(() => useReplyTarget(5));

it('remembers whom a begun answer is to, and nobody without one', () => {
  signInWith({}, { userId: 7 });
  const { result: answer } = renderHook(() => useDraft(commentDrafts.onPost(5)));
  const first = openPost();
  act(() => first.result.current.setReplyTarget(comment));
  act(() => answer.current.write('Well done'));
  first.unmount();
  const second = openPost();
  expect(second.result.current.replyTarget).toEqual(comment);

  // The answer is being sent while its writer leaves the post and comes back. Then sending it fails.
  const { restoreReply, endReply } = second.result.current;
  act(() => answer.current.write(''));
  second.unmount();
  const third = openPost();
  expect(third.result.current.replyTarget).toBeNull();
  act(() => restoreReply());
  expect(third.result.current.replyTarget).toEqual(comment);
  // A late success belongs to the earlier visit.
  act(() => endReply());
  expect(third.result.current.replyTarget).toEqual(comment);
  act(() => third.result.current.endReply());
  expect(third.result.current.replyTarget).toBeNull();
});
