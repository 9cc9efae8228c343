import { randomBytes } from 'node:crypto';
import { seeded } from './seeded.ts';

export const MINUTE = 60_000;

export interface TokenStore<T> {
  /** A fresh token that stands for `value` for this long. */
  issue(value: T, lifetime: number): string;
  read(token: unknown): T | undefined;
  /** Reads it for the last time. */
  take(token: unknown): T | undefined;
  revoke(fits: (value: T) => boolean): void;
}

/** Tokens of one kind: hard to guess, each with an end. */
export function tokenStore<T>(): TokenStore<T> {
  const issued = seeded(() => new Map<unknown, { value: T; expiresAt: number }>());
  const read = (token: unknown) => {
    const found = issued.now.get(token);
    return found && found.expiresAt > Date.now() ? found.value : undefined;
  };
  return {
    issue(value, lifetime) {
      const token = randomBytes(24).toString('base64url');
      issued.now.set(token, { value, expiresAt: Date.now() + lifetime });
      return token;
    },
    read,
    take(token) {
      const value = read(token);
      issued.now.delete(token);
      return value;
    },
    revoke(fits) {
      for (const [token, { value }] of issued.now) if (fits(value)) issued.now.delete(token);
    },
  };
}
