import { act, render } from '@testing-library/react';
import { BackHandler, Platform } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { WebView } from './webView.tsx';

const native = vi.hoisted(() => ({ props: {} as any, mounted: vi.fn() }));
vi.mock('react-native-webview', async () => {
  const { useEffect } = await import('react');
  return {
    WebView: (props: object) => {
      native.props = props;
      useEffect(() => native.mounted(), []);
      return null;
    },
  };
});
vi.mock('./pageCamera', () => ({
  asksForCamera: () => false,
  cameraScript: () => '',
  mayUseCamera: async () => true,
}));

vi.mock('./pageCookies', () => ({
  startPageVisit: () => ({ enter: () => undefined, end: async () => undefined }),
}));

beforeEach(() => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  native.mounted.mockReset();
});

const url = 'https://x.test/';
const tell = (event: string, details: object = {}) =>
  act(() => native.props[event]({ nativeEvent: { url, ...details } }));

it('reports each page that starts to load, but no navigation within a page', () => {
  const onLoadStart = vi.fn();
  render(<WebView source={{ uri: url }} onLoadStart={onLoadStart} shouldStartLoad={() => true} />);
  const start = (address: string) => tell('onLoadStart', { url: address, loading: true });
  start(url);
  start(`${url}#/welcome`);
  act(() => native.props.onShouldStartLoadWithRequest({ url: `${url}next`, isTopFrame: true }));
  start(`${url}next`);
  tell('onLoadEnd');
  start(`${url}last`);
  expect(onLoadStart.mock.calls.flat().map((event) => event.url)).toEqual([url, `${url}next`, `${url}last`]);
});

it('loads a page again when the system has ended it, but gives up at the third time', () => {
  const onError = vi.fn();
  render(<WebView source={{ uri: url }} onError={onError} />);
  tell('onRenderProcessGone');
  tell('onRenderProcessGone');
  expect(native.mounted).toHaveBeenCalledTimes(3);
  expect(onError).not.toHaveBeenCalled();
  tell('onRenderProcessGone');
  expect(native.mounted).toHaveBeenCalledTimes(3);
  expect(onError).toHaveBeenCalledTimes(1);
});

it('Back ends a full-screen video, once, and doesn’t close the screen below', () => {
  const remove = vi.fn();
  const listen = vi.spyOn(BackHandler, 'addEventListener').mockReturnValue({ remove });
  const onMessage = vi.fn();
  render(<WebView source={{ uri: url }} onMessage={onMessage} />);
  tell('onTouchStart');
  tell('onMessage', { data: 'korval:full-screen-on' });
  const press = listen.mock.lastCall![1] as () => boolean;
  act(() => void expect(press()).toBe(true));
  tell('onMessage', { data: 'korval:full-screen-on' });
  expect(listen).toHaveBeenCalledTimes(1);
  expect(remove).toHaveBeenCalledTimes(1);
  tell('onMessage', { data: 'on' });
  expect(onMessage.mock.calls).toEqual([[{ data: 'on', url }]]);
});

it('Back ends a full-screen video in a post, whose page can’t send messages', () => {
  const listen = vi.spyOn(BackHandler, 'addEventListener').mockReturnValue({ remove: vi.fn() });
  listen.mockClear();
  const shouldStartLoad = vi.fn(() => true);
  render(<WebView source={{ uri: url }} deniesCapture shouldStartLoad={shouldStartLoad} />);
  expect(native.props.onMessage).toBeUndefined();
  const ask = (state: string) =>
    act(() =>
      expect(native.props.onShouldStartLoadWithRequest({ url: `korval:full-screen-${state}` })).toBe(false),
    );
  ask('on');
  expect(listen).not.toHaveBeenCalled();
  tell('onTouchStart');
  ask('on');
  expect(listen).toHaveBeenCalledTimes(1);
  expect(shouldStartLoad).not.toHaveBeenCalled();
});

it('on iPhones the document around a post’s page opens, also after the system has ended it, and is never left', () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('ios');
  const view = <WebView source={{ uri: url }} deniesCapture shouldStartLoad={() => false} />;
  render(view);
  const { html, baseUrl } = native.props.source;
  expect(html).toContain(`<iframe src="${url}"`);
  const ask = () => native.props.onShouldStartLoadWithRequest({ url: baseUrl, isTopFrame: true });
  expect([ask(), ask()]).toEqual([true, false]);
  tell('onContentProcessDidTerminate');
  expect(native.mounted).toHaveBeenCalledTimes(2);
  expect([ask(), ask()]).toEqual([true, false]);
});

it('passes on files that a page links to, but shows a file that was opened directly', () => {
  const onDownload = vi.fn();
  const { rerender } = render(<WebView source={{ uri: url }} onDownload={onDownload} />);
  expect(native.props.onFileDownload).toBeUndefined();
  tell('onLoadEnd');
  tell('onFileDownload', { downloadUrl: `${url}report.pdf` });
  expect(onDownload.mock.calls).toEqual([[`${url}report.pdf`]]);
  rerender(<WebView source={{ uri: `${url}next.pdf` }} onDownload={onDownload} />);
  expect(native.props.onFileDownload).toBeUndefined();
});

it.each([
  ['https://x.test/next', false, true],
  ['blob:https://x.test/1', false, false],
  ['data:text/html,a', false, false],
  // Such a page could otherwise leave the frame that keeps the camera from it.
  ['blob:https://x.test/1', true, true],
])(
  'takes %s for the whole page, where Android names no frame: denied camera %s, %s',
  (next, deniesCapture, isTopFrame) => {
    const shouldStartLoad = vi.fn(() => true);
    render(<WebView source={{ uri: url }} {...{ deniesCapture, shouldStartLoad }} />);
    native.props.onShouldStartLoadWithRequest({ url: next });
    expect(shouldStartLoad).toHaveBeenCalledWith({ url: next, isTopFrame });
  },
);

it.each([
  ['android', { incognito: false, cacheEnabled: false }],
  ['ios', { incognito: true }],
] as const)(
  'loads a page that leaves no cookies without the cache, and keeps those of other pages: %s',
  (system, props) => {
    vi.spyOn(Platform, 'OS', 'get').mockReturnValue(system);
    render(<WebView source={{ uri: url }} leavesNoCookies />);
    expect(native.props).toMatchObject(props);
  },
);

it('ends the load of a file that Android saves instead of showing it, and no page’s load twice', () => {
  vi.useFakeTimers();
  const onLoadEnd = vi.fn();
  const view = render(<WebView source={{ uri: `${url}handout` }} onLoadEnd={onLoadEnd} />);
  const makeFullProgress = (address?: string) => {
    tell('onLoadProgress', { url: address, progress: 1 });
    act(() => void vi.advanceTimersByTime(1000));
  };
  makeFullProgress();
  view.rerender(<WebView source={{ uri: url }} onLoadEnd={onLoadEnd} />);
  tell('onLoadStart', { loading: true });
  makeFullProgress(url);
  tell('onLoadEnd');
  makeFullProgress(url);
  expect(onLoadEnd.mock.calls).toEqual([[{ url: `${url}handout` }], [{ url }]]);
  vi.useRealTimers();
});

it.each([
  ['https://www.youtube.com/embed/a1?rel=0', true],
  ['https://www.youtube-nocookie.com/embed/a1', true],
  ['https://www.youtube.com/watch?v=a1', false],
  ['https://x.test/?next=https://www.youtube.com/embed/a1', false],
])('tells YouTube’s player who embeds it, and no other page: %s', (uri, isTold) => {
  render(<WebView source={{ uri }} />);
  const headers = { Referer: expect.stringMatching(/^https:\/\/[\w.]+$/) };
  expect(native.props.source).toEqual({ uri, ...(isTold && { headers }) });
});

it('opens the host that the app has read, not the one that an iPhone would', () => {
  render(<WebView source={{ uri: 'https://x.test\\@y.test/' }} />);
  expect(native.props.source).toEqual({ uri: 'https://x.test/@y.test/' });
});

it.each([
  ['a page, which reports its end', true],
  ['a video, which never does', false],
])('takes the loading indicator away from %s', (_, reportsEnd) => {
  vi.useFakeTimers();
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('ios');
  const onLoadEnd = vi.fn();
  const renderLoading = () => <i>Loading</i>;
  render(<WebView source={{ uri: url }} {...{ onLoadEnd, renderLoading }} />);
  tell('onLoadStart', { loading: true });
  tell('onLoadProgress', { progress: 1 });
  if (reportsEnd) tell('onLoadEnd');
  else expect(native.props.renderLoading()).toEqual(<i>Loading</i>);
  act(() => void vi.advanceTimersByTime(1000));
  expect(native.props.renderLoading()).not.toEqual(<i>Loading</i>);
  // Somebody presses a download link.
  tell('onLoadStart', { loading: true });
  tell('onLoadProgress', { progress: 1 });
  act(() => void vi.advanceTimersByTime(1000));
  expect(onLoadEnd.mock.calls).toEqual([[{ url }]]);
  vi.useRealTimers();
});
