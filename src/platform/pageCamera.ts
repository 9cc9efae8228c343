import { PermissionsAndroid, Platform } from 'react-native';
import { PermissionName, permissions } from './permissions';

const QUESTION = 'korval:camera';

/** Without the right to the camera, Android does nothing at a page's field for new pictures, and never again either. */
export const lacksCamera = async (): Promise<boolean> =>
  Platform.OS === 'android' && !(await PermissionsAndroid.check(PermissionName.CAMERA));

/** Holds the first press on such a field back and tells the app of it. */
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
    // A picture that is there already will do, then.
    if (!isGranted) field.removeAttribute('capture');
    field.click();
  };
})()`;

export const asksForCamera = (message: string): boolean => message === QUESTION;

/** Asks the person; the result is a script that goes on with the press. */
export async function askForCamera(): Promise<string> {
  const answer = await permissions.request(PermissionName.CAMERA);
  return `window.korvalCamera && window.korvalCamera(${answer === 'granted'})`;
}
