import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { session } from '../../core/session/session';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { useManagerAssigned } from './useManagerAssigned';

const server = fakeServer({ lxpSkillServiceAPIUrl: 'https://skills.test/' });

it('finds the manager once the connection is back if the first reply was lost', async () => {
  signInWith({});
  vi.spyOn(ApplicationSettingsHelper, 'isLXPGrowthEnabled', 'get').mockReturnValue(true);
  const takeBack = server.refuse('manager-assigned', 504);
  const { result } = renderHook(useManagerAssigned);
  await waitFor(() => expect(server.sent).toHaveLength(1));
  await act(() => new Promise((resolve) => setTimeout(resolve, 20)));
  takeBack();
  server.answer('manager-assigned', '');
  for (const isOnline of [false, true]) await act(async () => session.setOnlineStatus(isOnline));
  await waitFor(() => expect(result.current).toBe(true));
});
