import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { useSharableLink } from './useSharableLink';

const server = fakeServer();

it('asks for the link again when the item is shared after a failure', async () => {
  signInWith({}, { userId: 5 });
  server.refuse('getSharableLinkForArtifact');
  const { result } = renderHook(() =>
    useSharableLink({ moduleId: 4, artifactType: '1', name: 'Wind' }, true),
  );
  await waitFor(() => expect(server.sent).toHaveLength(1));
  server.answer('getSharableLinkForArtifact', '"https://x.org/c4"');
  await waitFor(() => {
    act(() => result.current.askAgain());
    expect(result.current.sharableLink).toBe('https://x.org/c4');
  });
  const { length } = server.sent;
  act(() => result.current.askAgain());
  expect(server.sent).toHaveLength(length);
});
