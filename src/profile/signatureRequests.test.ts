import { beforeEach, expect, it } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { signInWith } from '../../test/signInWith';
import { getPendingEsignatures, isEsignRequired, saveEsignModule } from './signatureRequests';

const server = fakeServer({ selfpacedModuleApiUrl: 'https://modules.test/' });

beforeEach(() => signInWith({}, { userId: 5 }));

it.each([
  ['counts if the server has it from an earlier try', '2026-03-05T14:07:09Z', 'saved'],
  ['has failed otherwise', null, 'failed'],
])('a refused signature %s', async (_, signedOn, outcome) => {
  server.answer('entities/users/5/signatures', { message: 'I was there', signedOn });
  server.refuse('entities/user/signatures', 409);
  const saved = saveEsignModule(9).then(
    () => 'saved',
    () => 'failed',
  );
  expect(await saved).toBe(outcome);
});

it('nobody is asked to sign the same module again while the server still has the old data', async () => {
  server.answer('signatures/pending', { data: [{ entityId: 9 }, { entityId: 10 }], isTruncated: true });
  server.answer('entities/users/5/signatures', { message: 'I was there', signedOn: '0001-01-01T00:00:00' });
  server.answer('entities/user/signatures', {});
  await saveEsignModule(9, undefined, '2026-03-05T14:07:09.000Z');
  expect(await getPendingEsignatures({})).toEqual({ data: [{ entityId: 10 }], isTruncated: true });
  expect(await isEsignRequired(9)).toMatchObject({ signedOn: '2026-03-05T14:07:09.000Z' });
  expect(await isEsignRequired(10)).toMatchObject({ signedOn: '0001-01-01T00:00:00' });
});
