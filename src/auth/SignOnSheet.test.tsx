import { act, render, screen } from '@testing-library/react';
import { createRef, type ReactElement } from 'react';
import { expect, it, vi } from 'vitest';
import { configureStore } from '../shell/store/configureStore';
import type { ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import { fakeNavigation } from '../ui/gallery/fakeNavigation';
import { SsoLoginModal } from './forms/SsoLoginModal';
import { createLoginScreen } from './login/loginScreen';
import { WebLoginSheet } from './login/WebLoginSheet';

vi.mock('../ui/WebPage', () => ({
  WebPage: ({ isPrivate }: { isPrivate?: boolean }) => (isPrivate ? 'private' : 'kept'),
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
