import { beforeEach, expect, it, vi } from 'vitest';
import { asksForCamera, cameraScript } from './pageCamera';

vi.mock('react-native', () => ({ PermissionsAndroid: {}, Platform: { OS: 'android' } }));

const page = window as unknown as {
  ReactNativeWebView: object;
  korvalCamera: (isGranted: boolean) => void;
};
const said: string[] = [];
page.ReactNativeWebView = { postMessage: (message: string) => said.push(message) };
new Function(cameraScript(false))();

const opened = vi.fn();
beforeEach(() => {
  said.length = 0;
  opened.mockReset();
  document.body.innerHTML = '<input type="file" capture><input type="file">';
  document.body.onclick = ({ target }) => opened((target as Element).hasAttribute('capture'));
});
const [taking, choosing] = [0, 1].map(
  (index) => () => document.querySelectorAll<HTMLInputElement>('input')[index].click(),
);

it('asks for the camera before a field opens it, and lets other file fields open at once', () => {
  choosing();
  expect(opened.mock.calls).toEqual([[false]]);
  taking();
  expect(said.map(asksForCamera)).toEqual([true]);
  expect(opened).toHaveBeenCalledTimes(1);
});

it('lets people choose a picture when they refuse the camera, and doesn’t ask again once they have agreed', () => {
  taking();
  page.korvalCamera(false);
  expect(opened.mock.calls).toEqual([[false]]);
  document.querySelector('input')!.setAttribute('capture', '');
  taking();
  page.korvalCamera(true);
  taking();
  expect(opened.mock.calls).toEqual([[false], [true], [true]]);
  expect(said).toHaveLength(2);
});

it.each([
  ['video/*', 1, false],
  ['.mp4,video/webm', 1, false],
  ['audio/*', 0, false],
  ['video/*,.JPG', 1, true],
  ['image/*', 1, true],
])('lets a field for %s open the camera only if it takes pictures', (accept, questions, hasCamera) => {
  page.korvalCamera(false);
  opened.mockReset();
  document.querySelector('input')!.accept = accept;
  document.querySelector('input')!.setAttribute('capture', '');
  taking();
  expect(said).toHaveLength(questions);
  if (questions > 0) page.korvalCamera(true);
  expect(opened.mock.calls).toEqual([[hasCamera]]);
});
