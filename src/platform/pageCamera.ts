import { PermissionsAndroid, Platform } from 'react-native';
import { PermissionName, permissions } from './permissions';

const QUESTION = 'korval:camera';

/**
 * Whether the app may not use Android's camera. A page's camera field (`<input capture>`) then does nothing
 * when it is pressed, and never works again.
 */
export const lacksCamera = async (): Promise<boolean> =>
  Platform.OS === 'android' && !(await PermissionsAndroid.check(PermissionName.CAMERA));

/** Runs in a page: stops the first press on a camera field, and has the app ask for permission. */
export const cameraScript = `(function () {
  if (window.korvalCamera) return;
  var field = null;
  var isOpen = false;
  window.addEventListener('click', function (event) {
    var pressed = event.composedPath()[0];
    if (isOpen || pressed.type !== 'file' || !pressed.hasAttribute('capture')) return;
    event.preventDefault();
    event.stopImmediatePropagation();
    field = pressed;
    window.ReactNativeWebView.postMessage('${QUESTION}');
  }, true);
  window.korvalCamera = function (isGranted) {
    isOpen = isGranted;
    if (!field) return;
    // Without the camera, people choose a picture that they have.
    if (!isGranted) field.removeAttribute('capture');
    field.click();
  };
})()`;

export const asksForCamera = (message: string): boolean => message === QUESTION;

/** Asks the user for the camera permission. The result is a script that repeats the press in the page. */
export async function askForCamera(): Promise<string> {
  const answer = await permissions.request(PermissionName.CAMERA);
  return `window.korvalCamera && window.korvalCamera(${answer === 'granted'})`;
}
