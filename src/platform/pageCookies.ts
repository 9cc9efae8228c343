import { TurboModuleRegistry } from 'react-native';

/** Deletes the cookies of all web views: the user is then signed out of every page that they have shown. */
export async function clearPageCookies(): Promise<void> {
  // In an app built without the native code, such as Expo Go, the package throws as soon as it is loaded.
  if (!TurboModuleRegistry.get('CookieManager')) return;
  const { default: cookies } = await import('@preeternal/react-native-cookie-manager');
  // All stores, because iPhones keep a second one, from which new web views get their cookies.
  await cookies.clearAllStores();
}
