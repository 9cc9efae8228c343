export interface SignInPage {
  /** The address to which a sign-in page returns. On phones that is `appUrl`, the app's own address. */
  returnUrl(appUrl: string): string;
  /** Opens a sign-in page. Gives the address to which it returned, or null if the user closed it. */
  open(url: string, returnUrl: string): Promise<string | null>;
}

export const signInPage: SignInPage = {
  returnUrl: (appUrl) => appUrl,
  open: async (url, returnUrl) => {
    const result = await (await import('expo-web-browser')).openAuthSessionAsync(url, returnUrl);
    return result.type === 'success' ? result.url : null;
  },
};
