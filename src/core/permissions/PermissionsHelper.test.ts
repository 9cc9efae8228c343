import { beforeEach, expect, it, vi } from 'vitest';
import { permissions } from '../../platform/permissions';
import { PlatformHelper } from '../device/PlatformHelper';
import {
  isPermissionsDenied,
  mayRecord,
  maySaveFiles,
  requestPermissionForFileDownload,
} from './PermissionsHelper';

const onPlatform = (platform: 'ios' | 'android', version: number) => {
  vi.spyOn(PlatformHelper, 'isiOS').mockReturnValue(platform === 'ios');
  vi.spyOn(PlatformHelper, 'version', 'get').mockReturnValue(version);
};

beforeEach(() => onPlatform('android', 35));

it('finds a refusal among several answers, on Android only', () => {
  expect(isPermissionsDenied({ a: 'granted', b: 'never_ask_again' })).toBe(true);
  expect(isPermissionsDenied({ a: 'granted' })).toBe(false);
  onPlatform('ios', 18);
  expect(isPermissionsDenied({})).toBe(true);
});

it.each([
  [29, ['android.permission.WRITE_EXTERNAL_STORAGE']],
  [30, []],
  [33, []],
])('asks on Android API level %i for the permission that a download needs there', async (version, names) => {
  onPlatform('android', version);
  const request = vi.spyOn(permissions, 'requestMultiple').mockResolvedValue({});
  await requestPermissionForFileDownload(vi.fn());
  expect(request).toHaveBeenCalledWith(names);
});

it('goes on at once on iOS, and not at all when Android cannot ask for permission', async () => {
  const request = vi.spyOn(permissions, 'requestMultiple').mockRejectedValue(new Error('no activity'));
  const callback = vi.fn();
  await requestPermissionForFileDownload(callback);
  expect(callback).not.toHaveBeenCalled();

  onPlatform('ios', 18);
  void requestPermissionForFileDownload(callback);
  expect(callback).toHaveBeenCalledWith();
  expect(request).toHaveBeenCalledTimes(1);
});

it('allows recordings and saved files on iOS without a question, on Android if the user agrees', async () => {
  const single = vi.spyOn(permissions, 'request').mockRejectedValue(new Error('no activity'));
  const several = vi.spyOn(permissions, 'requestMultiple').mockRejectedValue(new Error('no activity'));
  const both = () => Promise.all([mayRecord(), maySaveFiles()]);
  expect(await both()).toEqual([false, false]);
  for (const answer of ['granted', 'denied', 'never_ask_again'] as const) {
    single.mockResolvedValue(answer);
    several.mockResolvedValue({ a: answer });
    expect(await both()).toEqual([answer === 'granted', answer === 'granted']);
  }

  onPlatform('ios', 18);
  expect(await both()).toEqual([true, true]);
  expect(single).toHaveBeenCalledTimes(4);
  expect(several).toHaveBeenCalledTimes(4);
});
