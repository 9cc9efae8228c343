import { expect, it, vi } from 'vitest';

const files = import.meta.glob([
  './**/*.{ts,tsx}',
  '!./**/*.test.{ts,tsx}',
  // Only phones load it.
  '!./theme/imageFiles.ts',
]);

it('loads each file first: none waits for one that waits for it', async () => {
  const failures: string[] = [];
  for (const [name, load] of Object.entries(files)) {
    vi.resetModules();
    await load().catch((error) => failures.push(`${name}: ${error.message}`));
  }
  expect(failures).toEqual([]);
  // A few hundred files, each with all that it needs
}, 300_000);
