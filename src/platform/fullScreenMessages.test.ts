import { expect, it } from 'vitest';
import { fullScreenScript, readFullScreenMessage } from './fullScreenMessages';

it.each([
  ['a page', false],
  ['the document around a framed page, which has no messages,', true],
])('%s reports once at its start that a video fills the screen, and then each change', (_, isFramed) => {
  const said: (boolean | undefined)[] = [];
  const postMessage = (message: string) => said.push(readFullScreenMessage(message));
  const page = Object.assign(new EventTarget(), {
    fullscreenElement: document.body as Element | null,
    createElement: () => ({ style: {} }),
    body: { appendChild: (frame: HTMLIFrameElement) => postMessage(frame.src) },
  });
  const window = isFramed ? {} : { ReactNativeWebView: { postMessage } };
  const start = new Function('window', 'document', fullScreenScript(isFramed));
  start(window, page);
  start(window, page);
  expect(said).toEqual([true]);
  page.fullscreenElement = null;
  page.dispatchEvent(new Event('fullscreenchange'));
  expect(said).toEqual([true, false]);
});
