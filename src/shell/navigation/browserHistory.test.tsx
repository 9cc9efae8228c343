import { NavigationContainer, StackActions } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, render } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { RouteNames } from '../RouteNames';

const pressBack = vi.hoisted(() => vi.fn());
vi.mock('../../ui/useBackPress', () => ({ pressBack }));

const realHistory = window.history;
const OTHER_SITE = '/other-site';

/**
 * The history of a tab that has opened the app after another site. It moves late. As in Chromium, the Back button
 * skips entries that a page has left behind without a press.
 */
function openTab(browser: string) {
  const makeEntry = (url: string, state: any = null) => ({
    key: `${Math.random()}`,
    url,
    state,
    isSkipped: false,
  });
  const entries = [OTHER_SITE, '/'].map((url) => makeEntry(url));
  let at = 1;
  let isPressed = false;
  const show = () => realHistory.replaceState(null, '', entries[at].url);
  const go = (target: number) =>
    setTimeout(() => {
      if (at === 0 || target === at || !entries[target]) return;
      at = target;
      show();
      if (at > 0) window.dispatchEvent(new Event('popstate'));
    });
  const pushState = (state: any, _: string, url: string) => {
    entries[at].isSkipped = !isPressed;
    at += 1;
    entries.splice(at, Infinity, makeEntry(url, state));
    show();
  };
  const replaceState = (state: any, _: string, url: string) => {
    Object.assign(entries[at], { state, url });
    show();
  };
  vi.stubGlobal('history', {
    get state() {
      return entries[at].state;
    },
    pushState,
    replaceState,
    go: (steps: number) => go(at + steps),
  });
  const withKey = ({ key }: { key: string }) => ({ key: browser.includes('Safari') ? 'same' : key });
  const api = {
    get currentEntry() {
      return withKey(entries[at]);
    },
    entries: () => entries.slice(1).map(withKey),
    traverseTo: (key: string) => go(entries.findIndex((entry) => entry.key === key)),
  };
  vi.stubGlobal('navigation', browser.includes('without') ? undefined : api);
  show();
  return {
    press(event = 'pointerup') {
      isPressed = true;
      for (const entry of entries) entry.isSkipped = false;
      window.dispatchEvent(new Event(event));
    },
    goBack(steps = 1) {
      let target = at - steps;
      while (entries[target].isSkipped) target -= 1;
      isPressed = false;
      go(target);
    },
    goForward: () => go(at + 1),
    typeHash() {
      pushState(null, '', '#typed');
      window.dispatchEvent(new Event('popstate'));
    },
  };
}

const Stack = createStackNavigator();
const names = ['home', 'page', 'second page', 'form', RouteNames.LOGIN_VIEW];
const Page = () => null;

async function startApp(browser = 'with the Navigation API') {
  vi.useFakeTimers();
  pressBack.mockReset();
  // A page that loads begins with fresh code.
  vi.resetModules();
  const { navigationRef } = await import('./navigationRef');
  const { keepHistoryInStep } = await import('./browserHistory');
  const tab = openTab(browser);
  listen = vi.spyOn(window, 'addEventListener');
  render(
    <NavigationContainer ref={navigationRef} onReady={keepHistoryInStep}>
      <Stack.Navigator>
        {names.map((name) => (
          <Stack.Screen key={name} name={name} component={Page} />
        ))}
      </Stack.Navigator>
    </NavigationContainer>,
  );
  const after = async (step: () => void) => {
    act(step);
    await act(() => vi.advanceTimersByTimeAsync(5000));
  };
  const openByItself = (name: string) => after(() => navigationRef.dispatch(StackActions.push(name)));
  return {
    openByItself,
    press: (event: string) => after(() => tab.press(event)),
    open(name: string) {
      act(tab.press);
      return openByItself(name);
    },
    startWith: (name: string) => after(() => navigationRef.resetRoot({ routes: [{ name }] })),
    goBack: (steps?: number) => after(() => tab.goBack(steps)),
    goForward: () => after(tab.goForward),
    typeHash: () => after(tab.typeHash),
    /** The open screens, if the address belongs to the one in front. */
    shown() {
      const address = decodeURIComponent(window.location.pathname);
      const open = navigationRef.getRootState()!.routes.map(({ name }) => name);
      return address === `/${open.at(-1)}` ? open.join(', ') : address;
    },
  };
}

let listen = vi.spyOn(window, 'addEventListener');
afterEach(() => {
  for (const [type, listener, options] of listen.mock.calls) {
    window.removeEventListener(type, listener, options);
  }
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

it.each(['with the Navigation API', 'without the Navigation API', 'in private windows of Safari'])(
  'Back closes one thing a press, and Forward opens pages again, %s',
  async (browser) => {
    const app = await startApp(browser);
    await app.open('page');
    await app.open('second page');
    await app.goBack();
    expect(app.shown()).toBe('home, page');
    await app.goForward();
    expect(app.shown()).toBe('home, page, second page');
    await app.goBack();
    await app.goBack();
    expect(app.shown()).toBe('home');

    // A box closes.
    pressBack.mockReturnValueOnce(true);
    await app.goBack();
    expect(app.shown()).toBe('home');
    await app.openByItself('page');
    await app.goBack();
    expect(app.shown()).toBe('home');
    await app.goBack();
    expect(app.shown()).toBe(OTHER_SITE);
  },
);

it.each([
  ['a finger or a mouse', 'pointerup'],
  ['a key', 'keyup'],
  ['a screen reader', 'click'],
])(
  'on the first page, Back closes a box that %s has opened, and leaves the app only then',
  async (_, event) => {
    const app = await startApp();
    await app.press(event);
    pressBack.mockReturnValueOnce(true);
    await app.goBack();
    expect(app.shown()).toBe('home');
    await app.goBack();
    expect(app.shown()).toBe(OTHER_SITE);
  },
);

it('Back held down closes pages only as far as a half-filled form', async () => {
  const app = await startApp();
  for (const name of ['page', 'form', 'page', 'second page']) await app.open(name);
  pressBack.mockReturnValueOnce(false).mockReturnValueOnce(false).mockReturnValueOnce(true);
  await app.goBack(4);
  expect(app.shown()).toBe('home, page, form');
});

it('Forward closes no page that has opened since', async () => {
  const app = await startApp();
  await app.open('page');
  await app.open('second page');
  await app.goBack(2);
  await app.open('form');
  await app.goForward();
  expect(app.shown()).toBe('home, form');
});

it('a "#" typed in the address bar neither opens nor closes a page', async () => {
  const app = await startApp();
  await app.open('page');
  await app.typeHash();
  expect(pressBack).not.toHaveBeenCalled();
  expect(app.shown()).toBe('home, page');
  await app.open('second page');
  await app.goBack();
  expect(app.shown()).toBe('home, page');
});

it('after a logout, Back stays on the login page, and Forward shows nothing of the last person', async () => {
  const app = await startApp();
  await app.open('page');
  await app.open('second page');
  await app.startWith(RouteNames.LOGIN_VIEW);
  for (const isBoxOpen of [true, false]) {
    pressBack.mockReturnValueOnce(isBoxOpen);
    await app.goBack();
    expect(app.shown()).toBe(RouteNames.LOGIN_VIEW);
  }
  await app.startWith('home');
  await app.goForward();
  expect(app.shown()).toBe('home');
  await app.goBack();
  expect(app.shown()).toBe(OTHER_SITE);
});
