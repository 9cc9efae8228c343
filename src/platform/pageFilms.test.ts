import { expect, it } from 'vitest';
import { fullScreenScript, tellsOfFullScreen } from './pageFilms';

it('tells once at its start whether a video fills the screen, and then reports each change', () => {
  const said: (boolean | undefined)[] = [];
  const film = { value: document.body as Element | null, configurable: true, writable: true };
  Object.defineProperty(document, 'fullscreenElement', film);
  Object.assign(window, {
    ReactNativeWebView: { postMessage: (message: string) => said.push(tellsOfFullScreen(message)) },
  });
  const start = new Function(fullScreenScript);
  start();
  start();
  expect(said).toEqual([true]);
  Object.assign(document, { fullscreenElement: null });
  document.dispatchEvent(new Event('fullscreenchange'));
  expect(said).toEqual([true, false]);
});
