import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { HEICConverter } from '../../core/files/HEICConverter';
import { deviceInfo } from '../../platform/device';
import { files } from '../../platform/files';
import { permissions } from '../../platform/permissions';
import { PERMISSION_ERROR, type PickedFile, pickers } from '../../platform/pickers';
import { type FilePickerHandle, FilePickerView, type FilePickerViewProps } from './FilePickerView';

const camera = vi.hoisted(() => vi.fn());
vi.mock('../camera/useSystemCamera', () => ({ useSystemCamera: () => ({ open: camera, view: null }) }));
vi.mock('../../platform/recorder', () => ({ startRecording: () => Promise.reject(new Error('refused')) }));

const server = fakeServer();
beforeEach(() => {
  vi.useFakeTimers();
  camera.mockReset();
});
afterEach(() => void vi.useRealTimers());

type Source = Exclude<keyof FilePickerHandle, 'openPicker'>;

async function pick(
  source: Source,
  picked: PickedFile | null | Error,
  props: Partial<FilePickerViewProps> = {},
) {
  const answer = async () => {
    if (picked instanceof Error) throw picked;
    return picked && [picked];
  };
  camera.mockImplementation(answer);
  vi.spyOn(pickers, 'openGallery').mockImplementation(answer);
  vi.spyOn(pickers, 'pickDocuments').mockImplementation(answer);
  vi.spyOn(permissions, 'requestMultiple').mockResolvedValue({ any: 'granted' });
  const picker = createRef<FilePickerHandle>();
  const onFileStatusChange = vi.fn();
  render(<FilePickerView ref={picker} onFileStatusChange={onFileStatusChange} {...props} />);
  await act(async () => {
    picker.current?.[source]();
    await vi.advanceTimersByTimeAsync(600);
  });
  return onFileStatusChange.mock.calls.map(([status]) => status);
}

const file = (fileName?: string, type?: string): PickedFile => ({ uri: '/a/b.bin', fileName, type });
const only = (...allowedFileTypes: string[]) => ({ allowedFileTypes });

it.each<[string, Source, PickedFile, Partial<FilePickerViewProps>, object]>([
  ['an allowed document', 'showDocumentPicker', file('a.PDF', ''), only('pdf'), { fileName: 'a.PDF' }],
  [
    'a document by its type',
    'showDocumentPicker',
    file('scan', 'a/pdf'),
    only('pdf'),
    { fileName: 'scan.pdf' },
  ],
  ['a photo of any type', 'openCamera', file(undefined, 'image/jpeg'), only('pdf'), { fileName: 'b.bin' }],
  ['a video', 'openVideo', { uri: '/a/b.mov' }, {}, { fileName: 'b.mov', type: 'video/mov' }],
  [
    'a nameless picture',
    'openPhotosAndVideos',
    file(undefined, 'image/png'),
    only('png'),
    { fileName: 'b.bin.png' },
  ],
])('hands over %s', async (_, source, picked, props, response) => {
  const [status, ...others] = await pick(source, picked, props);
  expect(status.error ?? null).toBeNull();
  expect(status.response).toMatchObject(response);
  expect(others).toEqual([]);
});

it.each<[string, Source, PickedFile]>([
  ['document', 'showDocumentPicker', file('a.png', 'image/png')],
  ['picture', 'openPhotosAndVideos', file('a.jpeg', 'image/jpeg')],
])('refuses a %s of another type and names the allowed ones', async (_, source, picked) => {
  expect(await pick(source, picked, only('pdf', 'jpg'))).toEqual([]);
  expect(server.showAlert.mock.lastCall?.[0].message).toContain('.pdf, .jpg');
});

it.each<[string, Source, null | Error, object[], number]>([
  ['a closed document picker', 'showDocumentPicker', null, [{ id: 'files', response: null }], 0],
  ['a document that a cloud keeps', 'showDocumentPicker', new Error('x'), [{ id: 'files' }], 1],
  ['a closed camera', 'openCamera', null, [], 0],
  ['a closed gallery', 'openPhotosAndVideos', null, [], 0],
  ['a broken camera', 'openVideo', new Error('x'), [{ id: 'video', error: true, customReason: 0 }], 1],
  ['a broken gallery', 'openPhotosAndVideos', new Error('x'), [{ id: 'gallery', error: true }], 1],
])('reports no file after %s', async (_, source, picked, statuses, notices) => {
  const heard = await pick(source, picked);
  expect(heard).toMatchObject(statuses);
  expect(heard.every(({ error }) => error)).toBe(true);
  expect(server.showSnackbar).toHaveBeenCalledTimes(notices);
});

it('adds Base64 content that is missing, or that an iPhone’s HEIC picture loses', async () => {
  vi.spyOn(files, 'readBase64').mockResolvedValue('AAAA');
  vi.spyOn(HEICConverter, 'convert').mockResolvedValue({ path: '/a/b.jpg' });
  const props = { onImagePick: vi.fn() };
  const [png] = await pick('openPhotosAndVideos', file('a.png', 'image/png'), props);
  vi.spyOn(PlatformHelper, 'isiOS').mockReturnValue(true);
  vi.spyOn(PlatformHelper, 'isAndroid').mockReturnValue(false);
  const heic = { ...file('a.heic', 'image/heic'), base64: 'BBBB' };
  const [jpeg] = await pick('openPhotosAndVideos', heic, props);
  expect([png, jpeg].map(({ response }) => response)).toMatchObject([
    { fileName: 'a.png', base64: 'AAAA' },
    { fileName: 'b.jpg', base64: 'AAAA' },
  ]);
});

it('opens no camera without permission', async () => {
  const picker = createRef<FilePickerHandle>();
  const onFileStatusChange = vi.fn();
  render(<FilePickerView ref={picker} onFileStatusChange={onFileStatusChange} />);
  vi.spyOn(permissions, 'requestMultiple').mockResolvedValue({ camera: 'never_ask_again' });
  await act(async () => picker.current?.openCamera());
  expect(onFileStatusChange.mock.lastCall?.[0]).toMatchObject({ response: 'Permission Error', id: 'camera' });
  expect(camera).not.toHaveBeenCalled();
});

it.each([
  ['refused', PERMISSION_ERROR, 'allow camera access'],
  ['broken', 'x', 'try again'],
])('says what to do about a %s camera', async (_, failure, advice) => {
  vi.spyOn(deviceInfo, 'isBrowser', 'get').mockReturnValue(false);
  await pick('openCamera', new Error(failure));
  expect(server.showSnackbar.mock.lastCall?.[0].text).toContain(advice);
});

it.each<['android' | 'ios', Partial<FilePickerViewProps>, string[]]>([
  ['android', {}, ['Camera', 'Gallery', 'Show all']],
  ['android', only('pdf'), ['Camera', 'Show all']],
  ['ios', { hideAudio: false }, ['Camera', 'Record audio', 'Photos and videos', 'All files', 'Cancel']],
])('offers the sources on %s', async (platform, props, labels) => {
  vi.spyOn(PlatformHelper, 'isiOS').mockReturnValue(platform === 'ios');
  const picker = createRef<FilePickerHandle>();
  render(<FilePickerView ref={picker} showMultipleOptions onFileStatusChange={vi.fn()} {...props} />);
  await act(async () => picker.current?.openPicker());
  const shown =
    platform === 'ios'
      ? server.showAlert.mock.lastCall?.[0].buttons.map(({ text }: { text: string }) => text)
      : screen.getAllByRole('button').map((button) => button.textContent);
  expect(shown).toEqual(labels);
});

it.each(['Gallery', 'Show all'])('opens "%s" within the press, as Safari demands', async (name) => {
  const openGallery = vi.spyOn(pickers, 'openGallery').mockResolvedValue(null);
  const pickDocuments = vi.spyOn(pickers, 'pickDocuments').mockResolvedValue(null);
  const picker = createRef<FilePickerHandle>();
  render(<FilePickerView ref={picker} showMultipleOptions onFileStatusChange={vi.fn()} />);
  await act(async () => picker.current?.openPicker());
  // Don't wait for the timers that close the sheet.
  await act(async () => void fireEvent.click(screen.getByText(name)));
  expect(name === 'Gallery' ? openGallery : pickDocuments).toHaveBeenCalledTimes(1);
});

it('says so when an iPhone refuses the microphone, but not after a cancel', async () => {
  vi.spyOn(PlatformHelper, 'isiOS').mockReturnValue(true);
  const picker = createRef<FilePickerHandle>();
  render(<FilePickerView ref={picker} hideAudio={false} onFileStatusChange={vi.fn()} />);
  for (const [button, notices] of [
    ['Cancel', 0],
    ['Start', 1],
  ] as const) {
    await act(async () => picker.current?.openAudioRecordingModal());
    await act(async () => void fireEvent.click(screen.getByLabelText(button)));
    expect(server.showSnackbar).toHaveBeenCalledTimes(notices);
  }
});
