import { PermissionsAndroid } from 'react-native';
import { expect, it, vi } from 'vitest';
import { appState } from './appState';
import { permissions } from './permissions.ts';

vi.mock('react-native', () => ({
  AppState: {},
  Platform: { OS: 'android' },
  PermissionsAndroid: {
    check: async (name: string) => name === 'storage',
    request: vi.fn(),
    requestMultiple: vi.fn(),
  },
}));

const settle = () => new Promise((resolve) => setTimeout(resolve));

it('asks one question after the other, even if one gets no answer', async () => {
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
  vi.mocked(PermissionsAndroid.request).mockImplementation((name: string) =>
    name === 'devices' ? new Promise(() => {}) : Promise.resolve('granted'),
  );

  void permissions.requestMultiple(['camera', 'microphone']);
  void permissions.request('devices');
  await settle();
  expect(PermissionsAndroid.request).not.toHaveBeenCalled();
  // A permission that is already granted opens no question, so it doesn't wait.
  expect(await permissions.request('storage')).toBe('granted');
  vi.mocked(PermissionsAndroid.request).mockClear();
  answer({});
  await settle();
  expect(PermissionsAndroid.request).toHaveBeenCalledExactlyOnceWith('devices');

  const position = permissions.request('position');
  await settle();
  expect(PermissionsAndroid.request).toHaveBeenCalledTimes(1);
  comeBack();
  expect(await position).toBe('granted');
});
