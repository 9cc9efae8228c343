export interface SignInPage {
  /** The address to which a sign-in page returns. On phones that is `appUrl`, the app's own address. */
  returnUrl(appUrl: string): string;
  /**
   * Opens a sign-in page. Gives the address to which it returned, or null if the user closed it. Browsers can't tell
   * that: there, null comes only when the next page is opened.
   */
  open(url: string, returnUrl: string): Promise<string | null>;
}

export const signInPage: SignInPage = {
  returnUrl: (appUrl) => appUrl,
  open: async (url, returnUrl) => {
    const { openAuthSessionAsync } = await import('expo-web-browser');
    // On Android, open the page in the app's own task: people who fetch a code from another app find the page
    // again there. Pressing the app's icon closes it, and a page left open in another task would come back at
    // the next try.
    const result = await openAuthSessionAsync(url, returnUrl, { createTask: false });
    return result.type === 'success' ? result.url : null;
  },
};
