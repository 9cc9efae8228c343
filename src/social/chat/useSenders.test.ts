import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { session } from '../../core/session/session';
import type { ChatUser } from './chatTypes';
import { useSenders } from './useSenders';

const server = fakeServer();

it('asks once for each name while the reply is late, and adds nobody without a name', async () => {
  signInWith({}, { userId: 1 });
  const reply = Promise.withResolvers<void>();
  const seven = { userId: 7, userFullName: 'Seven' };
  server.answer('getListOfUsers', ({ body }) =>
    reply.promise.then(() => (body.includes('7') ? [seven] : [])),
  );
  const people = [{ userId: 2 }];
  const { result, rerender } = renderHook((senders: number[]) => useSenders(people, senders), {
    initialProps: [7],
  });
  rerender([7, 2]);
  rerender([7, 2, 7, 8]);
  expect(server.sent.map(({ body }) => body)).toEqual([['7'], ['8']]);
  await act(async () => reply.resolve());
  await waitFor(() => expect(result.current).toEqual([...people, seven]));
});

it('asks again after a reconnect for names whose request has got no reply', async () => {
  signInWith({}, { userId: 1 });
  server.hold('getListOfUsers');
  const senders = [7];
  const people: ChatUser[] = [];
  const { result } = renderHook(() => useSenders(people, senders));
  server.answer('getListOfUsers', [{ userId: 7, userFullName: 'Seven' }]);
  act(() => session.setOnlineStatus(false));
  act(() => session.setOnlineStatus(true));
  await waitFor(() => expect(result.current).toMatchObject([{ userFullName: 'Seven' }]));
});
