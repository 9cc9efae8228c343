export interface SignInPage {
  /** Where another service's page leads back to; `appUrl` is the app's own address on a phone. */
  returnUrl(appUrl: string): string;
  /** Opens such a page and gives the address that it came back with, or null when it was closed. */
  open(url: string, returnUrl: string): Promise<string | null>;
}

export const signInPage: SignInPage = {
  returnUrl: (appUrl) => appUrl,
  open: async (url, returnUrl) => {
    const result = await (await import('expo-web-browser')).openAuthSessionAsync(url, returnUrl);
    return result.type === 'success' ? result.url : null;
  },
};
