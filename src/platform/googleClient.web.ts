import type { GoogleAccounts } from './accounts';

export const googleClient: GoogleAccounts | null = null;
