import { TurboModuleRegistry } from 'react-native';

/** Signs people out of all pages that the app's web views have shown. */
export async function clearPageCookies(): Promise<void> {
  // Where the app was built without it, as Expo Go is, the package fails as soon as it is loaded.
  if (!TurboModuleRegistry.get('CookieManager')) return;
  const { default: cookies } = await import('@preeternal/react-native-cookie-manager');
  // iPhones keep a second set, out of which new views are filled.
  await cookies.clearAllStores();
}
