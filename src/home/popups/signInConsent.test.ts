import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { acceptTermsAndCondition, getTermsAndConditionContext } from './signInConsent';

const { keyAuthResponse } = StorageHelper.keys;
const server = fakeServer({ selfpacedModuleApiUrl: 'https://modules.test' });

beforeEach(() => signInWith({}, { userId: 7 }));

const signature = (userContext: unknown) => ({ userContext, signatureId: 71, entityType: 4 });
const store = (signatures: object[]) =>
  StorageHelper.setItem(
    keyAuthResponse,
    JSON.stringify({ accessToken: 'own', userLoginESignature: signatures, kept: 1 }),
  );
const stored = async () => JSON.parse((await StorageHelper.getItemOrNull(keyAuthResponse)) ?? 'null');

it('keeps the consent pending until the server has accepted it', async () => {
  await store([signature('2'), signature(5)]);
  server.refuse('', 400, '{"message":"refused"}');
  await expect(acceptTermsAndCondition()).rejects.toMatchObject({ status: 400 });
  const signOn = new Response('<html>Sign on</html>', { headers: { 'Content-Type': 'text/html' } });
  server.answer('', signOn);
  await expect(acceptTermsAndCondition()).rejects.toThrow();
  expect((await stored()).userLoginESignature).toHaveLength(2);

  server.answer('', '{"status":true}');
  expect(await acceptTermsAndCondition()).toEqual({ status: true });
  expect(await stored()).toEqual({ accessToken: 'own', userLoginESignature: [signature(5)], kept: 1 });
  expect(server.sent[2].headers['Access-Token']).toBe('own');
  expect(server.sent[2].body).toEqual({ entityId: '2', entityType: 4, signatureId: 71 });
});

it('stores nothing for a user who logged out while the consent was sent', async () => {
  await store([signature('2')]);
  const answer = server.hold('user-consent');
  const consent = acceptTermsAndCondition();
  await vi.waitFor(() => expect(server.sent).toHaveLength(1));
  await StorageHelper.deleteItem(keyAuthResponse);
  await answer();
  await consent;
  expect(await stored()).toBeNull();
});

it('rejects when there is nothing to consent to', async () => {
  await StorageHelper.deleteItem(keyAuthResponse);
  await expect(getTermsAndConditionContext()).rejects.toBe('Signature ID not found');
  await expect(acceptTermsAndCondition()).rejects.toBe('User data not found');
  expect(server.sent).toEqual([]);
});
