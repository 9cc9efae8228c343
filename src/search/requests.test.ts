import { afterEach, expect, it } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { session } from '../core/session/session';
import { getAllProviders } from './requests';

const server = fakeServer();
afterEach(() => session.storeMoocProviders(null));

it('asks for the providers until they are known, then no more', async () => {
  server.refuse('getAllProviders');
  await expect(getAllProviders()).rejects.toBeTruthy();
  server.answer('getAllProviders', 'null');
  await expect(getAllProviders()).rejects.toBeTruthy();
  server.answer('getAllProviders', []);
  expect([await getAllProviders(), await getAllProviders()]).toEqual([[], []]);
  expect(server.sent).toHaveLength(3);
});
