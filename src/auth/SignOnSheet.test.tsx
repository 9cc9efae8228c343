import { act, render, screen } from '@testing-library/react';
import { createRef, type ReactElement } from 'react';
import { expect, it, vi } from 'vitest';
import { buildSettings } from '../platform/buildSettings';
import type { WebViewProps } from '../platform/webView';
import { configureStore } from '../shell/store/configureStore';
import type { ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import { fakeNavigation } from '../ui/gallery/fakeNavigation';
import { SsoLoginModal } from './forms/SsoLoginModal';
import { createLoginScreen } from './login/loginScreen';
import { WebLoginSheet } from './login/WebLoginSheet';

const shown = vi.hoisted(() => ({ props: {} as WebViewProps }));

vi.mock('../platform/webView', () => ({
  WebView: (props: WebViewProps) => {
    shown.props = props;
    return props.isPrivate ? 'private' : 'kept';
  },
}));

const sheet = createRef<ModalBoxHandle>();
const login = createLoginScreen({
  navigation: fakeNavigation(),
  params: {},
  store: configureStore(),
  launchToken: '',
});
const url = 'https://sso.example/';

it.each<[string, () => ModalBoxHandle | null, () => ReactElement]>([
  [
    'an organisation',
    () => sheet.current,
    () => <SsoLoginModal {...({} as any)} ssoUrl={url} forwardedRef={sheet} />,
  ],
  [
    'an edition',
    () => login.sheet.current,
    () => <WebLoginSheet screen={login} url={url} callBackRef={createRef()} />,
  ],
])('keeps nothing of the sign-on pages of %s for the next person', async (_, handle, draw) => {
  render(draw());
  act(() => handle()!.open());
  expect(await screen.findByText('private')).toBeTruthy();
});

it('listens to an edition’s own sign-on pages, and never to the company’s login page', async () => {
  buildSettings.OAUTH_RETURN_URL = 'https://return.example/oauth.html';
  login.set({ otpUrl: url });
  const close = vi.fn();
  render(<WebLoginSheet screen={login} url={url} callBackRef={createRef()} />);
  act(() => login.sheet.current!.open());
  await screen.findByText('private');
  login.sheet.current!.close = close;
  const say = (page: string) =>
    shown.props.onMessage?.({ data: '{"type":"korval_registerclose"}', url: page });
  // The sign-on address redirects to the company's login page.
  shown.props.onLoadEnd?.({ url: 'https://company.example/login' });
  shown.props.onPlaceChange?.({
    url: 'https://company.example/login',
    isLoading: false,
    canGoBack: false,
    title: '',
  });
  say('https://company.example/login');
  expect(close).not.toHaveBeenCalled();
  // The message arrives before the sheet hears that this page is open.
  say('https://return.example/oauth.html?code=1');
  expect(close).toHaveBeenCalledTimes(1);
});
