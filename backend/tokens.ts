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

type Issued = Map<unknown, { value: any; expiresAt: number }>;

/** All that were issued, as JSON can hold them. */
export type HeldTokens = Record<string, [unknown, { value: any; expiresAt: number }][]>;

const stores = new Map<string, { readonly now: Issued }>();
let tellChange = () => {};

/** Lets the tokens outlive this process: takes those of the one before, and tells whenever they have changed. */
export function holdTokens(held: HeldTokens, onChange: (all: HeldTokens) => void): void {
  for (const [kind, { now }] of stores) for (const [token, entry] of held[kind] ?? []) now.set(token, entry);
  tellChange = () => onChange(Object.fromEntries([...stores].map(([kind, { now }]) => [kind, [...now]])));
}

/** Tokens of one kind: hard to guess, each with an end. */
export function tokenStore<T>(kind: string): TokenStore<T> {
  const issued = seeded((): Issued => new Map());
  stores.set(kind, issued);
  const read = (token: unknown) => {
    const found = issued.now.get(token);
    return found && found.expiresAt > Date.now() ? found.value : undefined;
  };
  return {
    issue(value, lifetime) {
      const token = randomBytes(24).toString('base64url');
      issued.now.set(token, { value, expiresAt: Date.now() + lifetime });
      tellChange();
      return token;
    },
    read,
    take(token) {
      const value = read(token);
      issued.now.delete(token);
      tellChange();
      return value;
    },
    revoke(fits) {
      for (const [token, { value }] of issued.now) if (fits(value)) issued.now.delete(token);
      tellChange();
    },
  };
}
