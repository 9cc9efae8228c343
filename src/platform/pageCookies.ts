/** Signs people out of all pages that the app's web views have shown. */
export async function clearPageCookies(): Promise<void> {
  const { default: cookies } = await import('@preeternal/react-native-cookie-manager');
  // iPhones keep a second set, out of which new views are filled.
  await cookies.clearAllStores();
}
