import { afterEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { ActivityTypes } from '../../core/activityTypes';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { registerFeatures } from '../../shell/registry';
import { queryClient } from '../../ui/lists/queryClient';
import { fetchOfflineScreens } from './fetchOfflineScreens';

fakeServer();
afterEach(() => registerFeatures([]));

it('loads the list of downloads after the home’s requests, and players only for users with downloads', async () => {
  signInWith({}, { userName: 'mila', dbPointer: 'acme', allowOffline: () => true });
  const loadList = vi.fn();
  const loadPlayer = vi.fn();
  registerFeatures([
    {
      screens: { OFFLINE_VIEW: { load: loadList } },
      players: { [ActivityTypes.VIDEO]: { load: loadPlayer } },
    },
  ]);
  let answer = (_: string) => {};
  const asked = queryClient.query({
    queryKey: ['home'],
    queryFn: () => new Promise<string>((resolve) => (answer = resolve)),
  });
  const fetched = fetchOfflineScreens();
  await Promise.resolve();
  expect(loadList).not.toHaveBeenCalled();
  answer('widgets');
  await asked;
  await fetched;
  expect(loadList).toHaveBeenCalledTimes(1);
  expect(loadPlayer).not.toHaveBeenCalled();

  await OfflineHelper.persistModuleData('mila', { moduleId: 5 });
  await fetchOfflineScreens();
  expect(loadPlayer).toHaveBeenCalledTimes(1);
});
