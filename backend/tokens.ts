import { randomBytes } from 'node:crypto';
import { seeded } from './seeded.ts';

export const MINUTE = 60_000;

interface TokenStore<T> {
  /** A new token that stands for `value` for `lifetime` milliseconds. */
  issue(value: T, lifetime: number): string;
  read(token: unknown): T | undefined;
  /** Reads a token that may be used only once, and makes it invalid. */
  take(token: unknown): T | undefined;
  revoke(fits: (value: T) => boolean): void;
}

type Issued = Map<unknown, { value: any; expiresAt: number }>;

/** All tokens by kind, as arrays that can be sent as JSON. */
export type HeldTokens = Record<string, [unknown, { value: any; expiresAt: number }][]>;

const stores = new Map<string, { readonly now: Issued }>();
let tellChange = () => {};

/** Keeps tokens over a restart: loads those of the previous process, and passes all on after each change. */
export function holdTokens(held: HeldTokens, onChange: (all: HeldTokens) => void): void {
  for (const [kind, { now }] of stores) for (const [token, entry] of held[kind] ?? []) now.set(token, entry);
  tellChange = () => onChange(Object.fromEntries([...stores].map(([kind, { now }]) => [kind, [...now]])));
}

/** Issues and reads tokens of one kind: random texts that expire. */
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
