import { Platform } from 'react-native';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { files } from './files';
import { deletePickedCopies, pickers } from './pickers';

const launch = vi.hoisted(() => vi.fn());
vi.mock('expo-image-picker', () => ({
  CameraType: {},
  UIImagePickerControllerQualityType: {},
  requestCameraPermissionsAsync: async () => ({ granted: true }),
  launchCameraAsync: launch,
  launchImageLibraryAsync: launch,
}));
// Android's picker copies on the main thread, and answers only after that.
vi.mock('expo-document-picker', () => ({
  getDocumentAsync: async ({ copyToCacheDirectory }: { copyToCacheDirectory: boolean }) => {
    if (copyToCacheDirectory) throw new Error('The app stands still');
    return { canceled: false, assets: [{ uri: 'content://cloud/7', name: 'Plan 1.pdf', size: 4 }] };
  },
}));

beforeEach(() => {
  vi.useFakeTimers();
  launch.mockResolvedValue({ canceled: false, assets: [{ uri: '/a.mp4', type: 'video' }] });
});
afterEach(() => void vi.useRealTimers());

it.each([
  { OS: 'ios', isHeld: true, seconds: 120 },
  { OS: 'android', isHeld: false, seconds: 60 },
] as const)('takes videos of $seconds s on $OS, and answers once the window has gone', async (phone) => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue(phone.OS);
  const answered = vi.fn();
  void pickers.openCamera({ mediaType: 'video', durationLimit: 120 }).then(answered);
  await vi.advanceTimersByTimeAsync(400);
  expect(answered).toHaveBeenCalledTimes(phone.isHeld ? 0 : 1);
  await vi.advanceTimersByTimeAsync(400);
  expect(answered).toHaveBeenCalledTimes(1);
  expect(launch.mock.lastCall?.[0].videoMaxDuration).toBe(phone.seconds);
});

it('gives a name to what an iPhone’s camera took', async () => {
  expect(await pickers.openCamera()).toMatchObject([{ fileName: 'a.mp4' }]);
});

it('keeps a copy of an Android document, until all copies are deleted', async () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  await files.writeText('content://cloud/7', 'plan');
  const [picked] = (await pickers.pickDocuments()) ?? [];
  expect(picked).toMatchObject({ fileName: 'Plan 1.pdf', fileSize: 4 });
  expect(picked.uri).toMatch(/^file:\/\/\/.+\.pdf$/);
  expect(await files.readText(picked.uri)).toBe('plan');
  const takenForPage = '/sdcard/Android/data/com.korval.app/files/image-1.jpg';
  await files.writeText(takenForPage, 'photo');
  await deletePickedCopies();
  expect([await files.exists(picked.uri), await files.exists(takenForPage)]).toEqual([false, false]);
});

it('leaves nothing of an Android document that is too large for the phone', async () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  vi.spyOn(files, 'copy').mockImplementation(async (_, copy) => {
    await files.writeText(copy, 'pl');
    throw new Error('No space left on device');
  });
  await expect(pickers.pickDocuments()).rejects.toThrow('No space left');
  expect(await files.list(`${files.temporaryDirectory}/DocumentPicker`)).toEqual([]);
});

it('leaves nothing of an Android film that is too large for the phone', async () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  const copies = `${files.temporaryDirectory}/ImagePicker`;
  await files.writeText(`${copies}/earlier.jpeg`, 'photo');
  launch.mockImplementation(async () => {
    await files.writeText(`${copies}/film.mp4`, 'fi');
    throw new Error('No space left on device');
  });
  await expect(pickers.openGallery({ mediaType: 'mixed' })).rejects.toThrow('No space left');
  expect(await files.list(copies)).toEqual(['earlier.jpeg']);
});
