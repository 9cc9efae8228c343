import type { EditionLoginProps } from '../types';

/** Opens the sheet with this sign-on page, or without one with the page that the sheet already has. */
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
