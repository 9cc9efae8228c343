import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { expect, it } from 'vitest';
import { logOut, updateState } from '../../shell/store/actions';
import { LoginViewStates } from '../../shell/store/actionTypes';
import { configureStore } from '../../shell/store/configureStore';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { OrganizationLoginView } from './OrganizationLoginView';

const edges = { x: 0, y: 0, top: 0, bottom: 0, left: 0, right: 0 };

function draw(data: any) {
  const store = configureStore();
  render(
    <SafeAreaProvider initialMetrics={{ frame: { ...edges, width: 400, height: 800 }, insets: edges }}>
      <Provider store={store}>
        <OrganizationLoginView navigation={fakeNavigation()} route={{} as any} data={data} />
      </Provider>
    </SafeAreaProvider>,
  );
  return store;
}

it.each<[string, unknown, string[]]>([
  ['no', null, []],
  ['gaps among the', [null, { buttonText: 'Aurora', url: 'https://a.test' }, { url: null }], ['Aurora']],
])('opens with %s sign-on providers', (_, providerUrl, names) => {
  draw({ logoOverride: { providerUrl, clientIdentifier: null, toplogo: null } });
  expect(screen.getByTestId('password')).toBeTruthy();
  expect(screen.queryAllByTestId('sso-provider').map((button) => button.textContent)).toEqual(names);
});

it('empties its form when somebody declines cookies, but not after a failed sign-in', () => {
  const store = draw({});
  const password = () => (screen.getByTestId('password') as HTMLInputElement).value;
  fireEvent.change(screen.getByTestId('password'), { target: { value: 'Learn-1234' } });
  const enter = (loginViewState: number) => act(() => void store.dispatch(updateState({ loginViewState })));
  for (const state of ['SIGNING_IN', 'COOKIE_CONSENT', 'SIGNING_IN', 'NORMAL', 'COOKIE_CONSENT'] as const) {
    enter(LoginViewStates[state]);
    expect(password()).toBe('Learn-1234');
  }
  act(() => void store.dispatch(logOut()));
  expect(password()).toBe('');
});
