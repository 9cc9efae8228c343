import type { EditionLoginProps } from '../types';

/** Opens the sheet on a sign-on page; without one, on the page that it holds. */
export async function openSignOn(
  { changeOTPUrl, otpWebViewRef }: Pick<EditionLoginProps, 'changeOTPUrl' | 'otpWebViewRef'>,
  page?: string,
): Promise<void> {
  if (page !== undefined) {
    try {
      await changeOTPUrl(page);
    } catch {
      return;
    }
  }
  otpWebViewRef?.open();
}
