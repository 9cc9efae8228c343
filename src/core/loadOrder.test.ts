import { expect, it, vi } from 'vitest';

const files = import.meta.glob(['./**/*.{ts,tsx}', '!./**/*.test.{ts,tsx}']);

it('any file can be loaded first: no circular import breaks it', async () => {
  const failures: string[] = [];
  for (const [name, load] of Object.entries(files)) {
    vi.resetModules();
    await load().catch((error) => failures.push(`${name}: ${error.message}`));
  }
  expect(failures).toEqual([]);
  // There are a few hundred files, and each loads all its imports again.
}, 300_000);
