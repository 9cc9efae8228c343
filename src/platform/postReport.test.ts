import { expect, it, vi } from 'vitest';
import { postReport } from './postReport';

it('reads the reply to its end', async () => {
  const reply = new Response('{}', { status: 503 });
  vi.stubGlobal('fetch', async () => reply);
  expect(await postReport('https://reports.test/', '[]')).toBe(503);
  expect(reply.bodyUsed).toBe(true);
});
