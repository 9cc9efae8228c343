import { PermissionsAndroid } from 'react-native';
import { PermissionName, permissions } from './permissions';

const QUESTION = 'korval:camera';

/** Whether Android lets the app use the camera. */
export const mayUseCamera = (): Promise<boolean> => PermissionsAndroid.check(PermissionName.CAMERA);

/**
 * Runs in a page, and prepares camera fields when they are pressed. If the app may not use the camera yet, it
 * stops the first press and has the app ask for permission. Android's web view can only take pictures there: a
 * field for a video or a sound would do nothing, and block all others. Without "capture", people choose a
 * file, or the camera app to record with.
 */
export const cameraScript = (isOpen: boolean) => `(function () {
  if (window.korvalCamera) return;
  var field = null;
  var isOpen = ${isOpen};
  window.addEventListener('click', function (event) {
    var pressed = event.composedPath()[0];
    if (pressed.type !== 'file' || !pressed.hasAttribute('capture')) return;
    var accepted = pressed.accept.trim();
    if (accepted && !/[*]\\/[*]|image|[.](?:jpe?g|png|gif|webp|hei[cf])/i.test(accepted)) {
      pressed.removeAttribute('capture');
    }
    if (isOpen || /^audio/i.test(accepted)) return;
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
