import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { createRef, type ReactElement } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { expect, it, vi } from 'vitest';
import { buildSettings } from '../platform/buildSettings';
import type { WebViewProps } from '../platform/webView';
import { configureStore } from '../shell/store/configureStore';
import type { ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import { fakeNavigation } from '../ui/gallery/fakeNavigation';
import { authenticateUser } from './authenticateUser';
import { OrganizationLoginView } from './forms/OrganizationLoginView';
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

vi.mock('./authenticateUser', () => ({ authenticateUser: vi.fn(() => async () => {}) }));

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
  // The message arrives before the sheet is notified that this page is open.
  say('https://return.example/oauth.html?code=1');
  expect(close).toHaveBeenCalledTimes(1);
});

const edges = { x: 0, y: 0, top: 0, bottom: 0, left: 0, right: 0 };
const authUrl = 'https://learn.example/journey/831';

function drawOrganization() {
  const data: any = { authUrl, logoOverride: { providerUrl: [{ buttonText: 'Aurora', url }] } };
  render(
    <SafeAreaProvider initialMetrics={{ frame: { ...edges, width: 400, height: 800 }, insets: edges }}>
      <Provider store={configureStore()}>
        <OrganizationLoginView navigation={fakeNavigation()} route={{} as any} data={data} />
      </Provider>
    </SafeAreaProvider>,
  );
  fireEvent.click(screen.getByTestId('sso-provider'));
}

function drawEdition() {
  login.authUrl = authUrl;
  login.set({ otpUrl: url });
  render(<WebLoginSheet screen={login} url={url} callBackRef={createRef()} />);
  act(() => login.sheet.current!.open());
}

it('opens without a link’s sign-on page once that was closed', async () => {
  drawEdition();
  await screen.findByText('private');
  act(() => login.sheet.current!.close());
  await waitFor(() => expect(login.fields.get().otpUrl).toBe(''));
});

it.each([
  ['an organisation', 'korval_authToken', drawOrganization],
  ['an organisation', 'korval_oauthCode', drawOrganization],
  ['an edition', 'korval_authToken', drawEdition],
  ['an edition', 'korval_oauthCode', drawEdition],
])('the link is followed after the sign-on page of %s has sent %s', async (_, type, draw) => {
  vi.mocked(authenticateUser).mockClear();
  draw();
  await screen.findByText('private');
  act(() => {
    shown.props.onPlaceChange?.({ url, isLoading: false, canGoBack: false, title: '' });
    shown.props.onMessage?.({ data: JSON.stringify({ type, authToken: 'T', token: 'C' }), url });
  });
  expect(vi.mocked(authenticateUser).mock.lastCall?.[0]).toMatchObject({ journeyId: '831' });
});
