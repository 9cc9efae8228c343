/// <reference types="vite/client" />
import { expect, it } from 'vitest';

const modules = import.meta.glob(['./*.ts', './*.tsx', '!./*.test.*']);

it('loads every service without a device', async () => {
  const twins = Object.keys(modules).filter((file) => file.includes('.web.'));
  const replaced = twins.map((file) => file.replace('.web.', '.'));
  for (const [file, load] of Object.entries(modules)) {
    if (!replaced.includes(file)) await expect(load(), file).resolves.toBeTruthy();
  }
});
