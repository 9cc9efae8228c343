import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { LearnerModule } from '../../models/module/LearnerModule';
import { useShare } from './useShare';

const LINK = 'getSharableLinkForModule';

const server = fakeServer();

it('asks again for a link that could not be loaded, once somebody wants to share it', async () => {
  signInWith({}, { userId: 7, allowOffline: () => false });
  server.refuse(LINK);
  const setParams = vi.fn();
  const module = new LearnerModule({ moduleId: 5, moduleType: 1 });
  const { result } = renderHook(() => useShare(module, { setParams } as any));
  await waitFor(() => expect(server.lines()).toHaveLength(1));
  server.answer(LINK, '"https://share.test/5"');
  await act(async () => setParams.mock.calls[0][0].openShareModal());
  await waitFor(() => expect(result.current.shareConfig?.metaData.actionUrl).toBe('https://share.test/5'));
});
