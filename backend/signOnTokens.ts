import { tokenStore } from './tokens.ts';

/**
 * One-time tokens that stand for a person who proved elsewhere who they are: on the platform's sign-on page
 * ("platform", or "oauth" for its code form) or at their company ("client"). Guests get theirs in their link.
 */
export interface SignOn {
  userId: number;
  kind: 'platform' | 'oauth' | 'client';
}

export const signOnTokens = tokenStore<SignOn>('sign-on');
