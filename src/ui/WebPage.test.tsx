import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { createRef } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { fakeStack } from '../../test/fakeStack';
import { PlatformHelper } from '../core/device/PlatformHelper';
import { links } from '../platform/links';
import type { WebViewProps } from '../platform/webView';
import { AppKeyboardAvoidingView } from './AppKeyboardAvoidingView';
import { isEventOverScreens } from './isEventOverScreens';
import { WebPage, type WebPageHandle, type WebPageProps } from './WebPage';

const shown = vi.hoisted(() => ({ props: {} as WebViewProps, scripts: [] as string[], keyboard: 0 }));

vi.mock('../platform/keyboard', async (load) => ({
  ...(await load<typeof import('../platform/keyboard')>()),
  useKeyboardHeight: () => shown.keyboard,
  KeyboardSpace: () => <i data-testid="keyboard-space" />,
}));

vi.mock('../platform/webView', async () => {
  const { useImperativeHandle } = await import('react');
  return {
    WebView: (props: WebViewProps) => {
      shown.props = props;
      useImperativeHandle(props.ref, () => ({
        injectJavaScript: (script) => shown.scripts.push(script),
        goBack: () => shown.scripts.push('back'),
        reload: () => shown.scripts.push('reload'),
      }));
      return null;
    },
  };
});

fakeServer({ OjtWebUrl: 'https://apps.x.org/ojt/' });

beforeEach(() => {
  shown.scripts = [];
});

/** What a page of this origin receives from the scripts run so far. */
function receivedAt(origin: string) {
  const postMessage = vi.fn();
  for (const script of shown.scripts) new Function('window', script)({ location: { origin }, postMessage });
  return postMessage.mock.calls.map(([data]) => data);
}

test('the session is posted only to the opened origin, after every load', () => {
  const page = createRef<WebPageHandle>();
  render(<WebPage ref={page} url="https://app.x.org/start" session={() => ({ token: 'secret' })} />);
  shown.props.onLoadEnd?.({ url: 'https://app.x.org/start' });
  shown.props.onLoadEnd?.({ url: 'https://evil.org/' });
  page.current?.postMessage('reply');
  page.current?.postMessage({ type: 'hello' }, '*');
  expect(receivedAt('https://app.x.org')).toEqual([
    { token: 'secret' },
    { token: 'secret' },
    'reply',
    { type: 'hello' },
  ]);
  expect(receivedAt('https://app.x.org.evil.org')).toEqual([{ type: 'hello' }]);
});

test.each([
  ['another of the organisation’s servers', 'https://apps.x.org', 1],
  ['a stranger', 'https://evil.org', 0],
])('after a redirect to %s, the session is posted only if that server is trusted', (_, landing, times) => {
  render(<WebPage url="https://x.org/go" session="secret" />);
  shown.props.onLoadEnd?.({ url: landing });
  expect(receivedAt(landing)).toHaveLength(times);
});

test('only messages of the opened page are handled, also after a redirect', () => {
  const onMessage = vi.fn();
  render(<WebPage url="https://x.org/go" onMessage={onMessage} messageOrigins={['https://end.org/done']} />);
  const say = (data: string, url: string) => shown.props.onMessage?.({ data, url });
  say('redirected', 'https://www.x.org/here');
  say('opened', 'https://x.org/other');
  say('expected', 'https://end.org/');
  say('followed a link', 'https://evil.org/');
  say('nobody', '');
  expect(onMessage.mock.calls.map(([data]) => data)).toEqual(['redirected', 'opened', 'expected']);
});

test('with messageOrigins "shown", messages of any shown page are handled, also early ones, but none of a foreign frame', () => {
  const onMessage = vi.fn();
  render(<WebPage url="https://x.org/go" onMessage={onMessage} messageOrigins="shown" />);
  const say = (data: string, url: string) => shown.props.onMessage?.({ data, url });
  const arriveAt = (url: string) =>
    shown.props.onPlaceChange?.({ url, title: '', isLoading: true, canGoBack: false });
  say('a frame, before all', 'https://evil.org');
  arriveAt('https://company.org/login');
  say('a frame', 'https://evil.org');
  say('the company', 'https://company.org');
  say('early', 'https://end.org');
  say('a second word', 'https://end.org');
  say('a frame', 'https://evil.org');
  arriveAt('https://end.org/done');
  arriveAt('https://end.org/done#');
  // The page moves on before the view has reported its address.
  shown.props.shouldStartLoad?.({ url: 'https://passing.org/', isTopFrame: true });
  shown.props.shouldStartLoad?.({ url: 'https://evil.org/', isTopFrame: false });
  say('passing', 'https://passing.org');
  say('a frame', 'https://evil.org');
  expect(onMessage.mock.calls.map(([data]) => data)).toEqual([
    'the company',
    'early',
    'a second word',
    'passing',
  ]);
});

test('only the organisation’s own servers can send commands, whatever address was opened', () => {
  const onCommand = vi.fn();
  const say = (url: string) => shown.props.onMessage?.({ data: url, url });
  const { rerender } = render(<WebPage url="https://apps.x.org/ojt/" onCommand={onCommand} />);
  say('https://evil.org/');
  say('https://apps.x.org.evil.org/');
  say('null');
  rerender(<WebPage url="https://evil.org/" onCommand={onCommand} />);
  say('https://evil.org/');
  say('https://apps.x.org');
  expect(onCommand.mock.calls).toEqual([['https://apps.x.org']]);
});

test('a page can open another app only after a touch, and once per touch', () => {
  const open = vi.spyOn(links, 'open').mockResolvedValue(true);
  render(<WebPage url="https://x.org/" />);
  const go = (url: string) => shown.props.shouldStartLoad?.({ url, isTopFrame: true });
  expect(go('tel:112')).toBe(false);
  shown.props.onTouch?.();
  go('sms:1');
  go('sms:2');
  expect(open.mock.calls).toEqual([['sms:1']]);
});

test('a file opens after a touch, in a browser where the app can’t fetch it, and never after the page has closed', async () => {
  const open = vi.spyOn(links, 'open').mockResolvedValue(true);
  open.mockClear();
  const { unmount } = render(<WebPage url="https://x.org/" />);
  await shown.props.onDownload?.('https://x.org/untouched.zip');
  shown.props.onTouch?.();
  await shown.props.onDownload?.('https://x.org/plan.zip');
  shown.props.onTouch?.();
  const late = shown.props.onDownload?.('https://x.org/late.zip');
  unmount();
  await late;
  expect(open.mock.calls).toEqual([['https://x.org/plan.zip']]);
});

test('a second press doesn’t fetch a file again that is under way', async () => {
  const open = vi.spyOn(links, 'open').mockResolvedValue(true);
  open.mockClear();
  render(<WebPage url="https://x.org/" />);
  const press = () => {
    shown.props.onTouch?.();
    return shown.props.onDownload?.('https://x.org/plan.zip');
  };
  await Promise.all([press(), press()]);
  expect(open).toHaveBeenCalledTimes(1);
  await press();
  expect(open).toHaveBeenCalledTimes(2);
});

test('the opened page stays in the app, also when the phone encodes its address', () => {
  render(<WebPage url="https://x.org/für alle/start" allowNavigation={() => false} />);
  const go = (url: string) => shown.props.shouldStartLoad?.({ url, isTopFrame: true });
  expect(go('https://x.org/f%C3%BCr%20alle/start')).toBe(true);
  expect(go('https://x.org/other')).toBe(false);
});

test('with deniesCapture, no page can leave the frame that blocks the camera', () => {
  const open = vi.spyOn(links, 'open').mockResolvedValue(true);
  render(<WebPage url="https://x.org/" deniesCapture />);
  const go = (url: string) => shown.props.shouldStartLoad?.({ url, isTopFrame: true });
  shown.props.onTouch?.();
  expect(['blob:https://x.org/1', 'about:blank', 'https://x.org/'].map(go)).toEqual([false, false, false]);
  expect(open.mock.calls).toEqual([['https://x.org/']]);
});

test('a failed load offers another try', () => {
  const onError = vi.fn();
  render(<WebPage url="https://x.org/" onError={onError} />);
  act(() => shown.props.onError?.({ url: 'https://x.org/', description: 'No connection' }));
  expect(onError).toHaveBeenCalledOnce();
  shown.props = {} as WebViewProps;
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  expect(shown.props.source).toEqual({ uri: 'https://x.org/' });
});

test.each([
  ['mailto:a@x.org', false],
  ['about:blank', false],
  ['https:///start', false],
  ['x.org/login?next=https://x.org', false],
  ['https://x.org/', true],
  [' https://x.org/', true],
  ['myapp://start', true],
  ['file:///data/course/index.html', true],
  ['/data/course/index.html', true],
  ['', true],
])('the web view of iPhones, which ends the app at some addresses, gets “%s”: %s', (url, isShown) => {
  vi.spyOn(PlatformHelper, 'isIosApp').mockReturnValue(true);
  shown.props = {} as WebViewProps;
  const onError = vi.fn();
  render(<WebPage url={url} onError={onError} />);
  expect(shown.props.source).toEqual(isShown ? { uri: url } : undefined);
  expect(onError).toHaveBeenCalledTimes(isShown ? 0 : 1);
  vi.restoreAllMocks();
});

test.each([
  ['https://x.org/next', true],
  ['https://x.org/forbidden', false],
  ['javascript:steal()', false],
  ['file:///data/session', false],
])('a page may go to %s: %s', (url, isAllowed) => {
  render(<WebPage url="https://x.org/" allowNavigation={(next) => !next.endsWith('forbidden')} />);
  expect(shown.props.shouldStartLoad?.({ url, isTopFrame: true })).toBe(isAllowed);
});

test.each<[string, Partial<WebPageProps>, boolean, boolean]>([
  ['that scrolls', {}, true, false],
  ['that may not scroll', { isScrollEnabled: false }, true, true],
  ['in a post', { deniesCapture: true }, true, true],
  ['with a document', { isPdf: true }, true, true],
  ['on Android', {}, false, true],
])(
  'around a page %s, there is room for the keyboard: %j, on an iPhone %s, %s',
  (_, props, isIosApp, hasRoom) => {
    vi.spyOn(PlatformHelper, 'isIosApp').mockReturnValue(isIosApp);
    const show = (page: boolean) => (
      <AppKeyboardAvoidingView>{page && <WebPage url="https://x.org/" {...props} />}</AppKeyboardAvoidingView>
    );
    const { rerender } = render(show(true));
    expect(screen.queryByTestId('keyboard-space') !== null).toBe(hasRoom);
    rerender(show(false));
    expect(screen.queryByTestId('keyboard-space')).not.toBeNull();
    vi.restoreAllMocks();
  },
);

test('on iPhones, a page that may not scroll is asked to show its field above the keyboard', () => {
  vi.useFakeTimers();
  vi.spyOn(PlatformHelper, 'isIosApp').mockReturnValue(true);
  const page = () => <WebPage url="https://x.org/" isScrollEnabled={false} />;
  const { rerender } = render(page());
  shown.keyboard = 300;
  rerender(page());
  vi.advanceTimersByTime(1000);
  expect(shown.scripts).toHaveLength(1);

  const scrollIntoViewIfNeeded = vi.fn();
  const focus = (name: string) =>
    new Function('document', shown.scripts[0])({
      activeElement: Object.assign(document.createElement(name), { scrollIntoViewIfNeeded }),
    });
  // The keyboard may belong to a dialog over the page.
  focus('body');
  expect(scrollIntoViewIfNeeded).not.toHaveBeenCalled();
  focus('textarea');
  expect(scrollIntoViewIfNeeded).toHaveBeenCalledOnce();
  shown.keyboard = 0;
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test('a live event pauses the pages beneath it, but none of its own', () => {
  const page = <WebPage url="https://x.org/" pausesWhenCovered />;
  render(<NavigationContext value={fakeStack('course').navigation}>{page}</NavigationContext>);
  act(() => isEventOverScreens.set(true));
  expect(shown.scripts).toHaveLength(1);
  render(page);
  expect(shown.scripts).toHaveLength(1);
  act(() => isEventOverScreens.set(false));
  expect(shown.scripts).toHaveLength(2);
});
