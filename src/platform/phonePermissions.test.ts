import { PermissionsAndroid } from 'react-native';
import { expect, it, vi } from 'vitest';
import { appState } from './appState';
import { permissions } from './permissions.ts';

vi.mock('react-native', () => ({
  AppState: {},
  Platform: { OS: 'android' },
  PermissionsAndroid: { request: vi.fn(), requestMultiple: vi.fn() },
}));

const settle = () => new Promise((resolve) => setTimeout(resolve));

it('asks one question after the other, also after one that got no answer', async () => {
  let comeBack = () => {};
  vi.spyOn(appState, 'subscribe').mockImplementation((listener) => {
    comeBack = () => listener('active');
    return () => {};
  });
  let answer = (_: object) => {};
  vi.mocked(PermissionsAndroid.requestMultiple).mockReturnValue(
    new Promise<any>((resolve) => {
      answer = resolve;
    }),
  );
  vi.mocked(PermissionsAndroid.request)
    .mockReturnValueOnce(new Promise(() => {}))
    .mockResolvedValue('granted');

  void permissions.requestMultiple(['camera', 'microphone']);
  void permissions.request('devices');
  await settle();
  expect(PermissionsAndroid.request).not.toHaveBeenCalled();
  answer({});
  await settle();
  expect(PermissionsAndroid.request).toHaveBeenCalledExactlyOnceWith('devices');

  const position = permissions.request('position');
  await settle();
  expect(PermissionsAndroid.request).toHaveBeenCalledTimes(1);
  comeBack();
  expect(await position).toBe('granted');
});
