import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { createRef } from 'react';
import { Platform } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { beforeEach, expect, test, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { session } from '../core/session/session';
import type { AttachmentPickerSheetProps } from '../media/pickers/AttachmentPickerSheet';
import { files } from '../platform/files';
import { isFetchingFile, pickers } from '../platform/pickers';
import type { WebViewProps } from '../platform/webView';
import { Snackbar } from '../ui/dialogs/Snackbar';
import { statusBarBackgrounds } from '../ui/statusBarBackgrounds';
import { WebAppHost, type WebAppHostHandle, type WebAppHostProps } from './WebAppHost';

const shown = vi.hoisted(() => ({
  view: {} as WebViewProps,
  scripts: [] as string[],
  picker: {} as AttachmentPickerSheetProps,
  openPicker: vi.fn(),
  gallery: Promise.withResolvers<object>(),
}));

vi.mock('../platform/webView', async () => {
  const { useImperativeHandle } = await import('react');
  return {
    WebView: (props: WebViewProps) => {
      shown.view = props;
      useImperativeHandle(props.ref, () => ({
        injectJavaScript: (script) => shown.scripts.push(script),
        goBack: () => {},
        reload: () => {},
      }));
      return null;
    },
  };
});
vi.mock('expo-image-picker', () => ({
  CameraType: {},
  UIImagePickerControllerQualityType: {},
  launchImageLibraryAsync: () => shown.gallery.promise,
}));
vi.mock('expo-document-picker', () => ({
  getDocumentAsync: async () => ({
    canceled: false,
    assets: [{ uri: 'content://cloud/7', name: 'Plan.pdf' }],
  }),
}));
vi.mock('../media/pickers/AttachmentPickerSheet', async () => {
  const { useImperativeHandle } = await import('react');
  return {
    AttachmentPickerSheet: (props: AttachmentPickerSheetProps) => {
      shown.picker = props;
      useImperativeHandle(props.ref, () => ({ openAttachmentOptions: shown.openPicker }));
      return null;
    },
  };
});

const insets = { top: 0, bottom: 0, left: 0, right: 0 };
const ORIGIN = 'https://ojt.test';
const server = fakeServer({ OjtWebUrl: `${ORIGIN}/` });

beforeEach(() => {
  shown.scripts = [];
});

const addressOf = () => (shown.view.source as { uri: string }).uri;
const say = (data: string, url = addressOf()) => act(async () => shown.view.onMessage?.({ data, url }));
const tell = (type: string, more = {}) => say(JSON.stringify({ type, ...more }));

function receivedAt(origin: string) {
  const postMessage = vi.fn();
  for (const script of shown.scripts) new Function('window', script)({ location: { origin }, postMessage });
  return postMessage.mock.calls.map(([data]) => data);
}

function open(props: Partial<WebAppHostProps> = {}) {
  const host = createRef<WebAppHostHandle>();
  const onClose = vi.fn();
  const replies = { ready: () => ({ type: 'context', token: session.retrieveUserToken() }) };
  render(
    <SafeAreaProvider initialMetrics={{ insets, frame: { x: 0, y: 0, width: 390, height: 844 } }}>
      <WebAppHost ref={host} service="OJT_WEB" replies={replies} onClose={onClose} {...props} />
    </SafeAreaProvider>,
  );
  return { host, onClose };
}

test('each ready message is answered with what holds now, and reaches the web app alone', async () => {
  open();
  session.storeUserToken('one');
  await tell('ready');
  session.storeUserToken('two');
  await tell('ready');
  await say('{"type":"ready"}', 'https://elsewhere.test/');
  const context = (token: string) => ({ type: 'context', token });
  expect(receivedAt(ORIGIN)).toEqual([context('one'), context('two')]);
  expect(receivedAt('https://elsewhere.test')).toEqual([]);
});

test.each(['', 'undefined', '[object Object]', 'null', '{"type":7}', '{"type":"constructor"}'])(
  'the message “%s” changes nothing',
  async (text) => {
    const { onClose } = open({ closeTypes: ['CLOSE'], handlers: {}, uploads: {} });
    await say(text);
    expect([receivedAt(ORIGIN), onClose.mock.calls]).toEqual([[], []]);
  },
);

test('the back key asks the page once that is ready, and leaves the screen before', async () => {
  const { host } = open({ backKey: { type: 'back' } });
  expect(host.current?.goBack()).toBe(false);
  await tell('ready');
  expect(host.current?.goBack()).toBe(true);
  expect(receivedAt(ORIGIN).at(-1)).toEqual({ type: 'back' });
});

test.each([
  ['white page', false, 'dark'],
  ['header', true, 'light'],
])('on iPhones, the clock over a %s can be read', (_, hasHeader, style) => {
  vi.spyOn(PlatformHelper, 'isiOS').mockReturnValue(true);
  open({ hasHeader });
  expect(statusBarBackgrounds.get().at(-1)?.style).toBe(style);
});

test('a page that stays silent can be left', async () => {
  vi.useFakeTimers();
  const { onClose } = open();
  expect(screen.queryByTestId('header-back')).toBeNull();
  act(() => void vi.advanceTimersByTime(10_000));
  fireEvent.click(screen.getByTestId('header-back'));
  expect(onClose).toHaveBeenCalledOnce();
  await tell('ready');
  expect(screen.queryByTestId('header-back')).toBeNull();
  vi.useRealTimers();
});

test.each([
  ['closes the screen and says so', {}, 1],
  ['stays where people can try again', { staysOnError: true }, 0],
])('a page that cannot be loaded %s', (_, props, times) => {
  const { onClose } = open(props);
  act(() => shown.view.onError?.({ url: ORIGIN, description: 'No connection' }));
  expect([onClose.mock.calls.length, server.showSnackbar.mock.calls.length]).toEqual([times, times]);
});

test('an address outside the organisation’s servers is not opened', () => {
  shown.view = {} as WebViewProps;
  const { onClose } = open({ address: 'https://ojt.test.evil.org/' });
  expect([onClose.mock.calls.length, shown.view.source]).toEqual([1, undefined]);
});

test('starting afresh asks for a newer version of the page', () => {
  vi.useFakeTimers({ now: 1000 });
  const { host } = open({ hasCacheBuster: true, route: 'list' });
  expect(addressOf()).toBe(`${ORIGIN}/#/list?v=1000`);
  vi.setSystemTime(2000);
  act(() => host.current?.reload());
  expect(addressOf()).toBe(`${ORIGIN}/#/list?v=2000`);
  vi.useRealTimers();
});

test('an uploaded file goes to the page as the answer to its latest request', async () => {
  const reply = (file: object, { point }: any) => ({ type: 'file', file, point });
  open({ uploads: { upload: { contextType: 19, reply } } });
  await tell('upload', { point: 1 });
  await tell('upload', { point: 2 });
  expect(shown.openPicker).toHaveBeenLastCalledWith(19);
  vi.useFakeTimers();
  shown.picker.onUploadComplete({ url: 'u', fileId: 5 });
  await tell('upload', { point: 3 });
  vi.advanceTimersByTime(300);
  shown.picker.onUploadComplete({ url: 'v', fileId: 6 });
  vi.advanceTimersByTime(300);
  vi.useRealTimers();
  expect(receivedAt(ORIGIN)).toEqual([
    { type: 'file', file: { url: 'u', fileId: 5 }, point: 2 },
    { type: 'file', file: { url: 'v', fileId: 6 }, point: 3 },
  ]);
});

test.each([
  ['a document that Android is', 'android', () => pickers.pickDocuments()],
  ['a video that an iPhone is', 'ios', () => pickers.openGallery()],
] as const)('%s still fetching goes to the request that it was picked for', async (_, platform, pick) => {
  const copy = Promise.withResolvers<void>();
  vi.spyOn(files, 'copy').mockReturnValue(copy.promise);
  vi.spyOn(files, 'list').mockResolvedValue([]);
  const system = vi.spyOn(Platform, 'OS', 'get').mockReturnValue(platform);
  const picking = pick();
  await waitFor(() => expect(isFetchingFile()).toBe(true));
  system.mockRestore();

  shown.openPicker.mockClear();
  open({ uploads: { upload: { contextType: 19, reply: () => ({ type: 'file' }) } } });
  await tell('upload');
  expect(shown.openPicker).not.toHaveBeenCalled();
  expect(Snackbar.isShown('Loading…')).toBe(true);
  copy.resolve();
  shown.gallery.resolve({ canceled: true });
  await picking;
  await tell('upload');
  expect(shown.openPicker).toHaveBeenCalledOnce();
});
