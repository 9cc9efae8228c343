import { beforeEach, expect, it, vi } from 'vitest';

const phone = vi.hoisted(() => ({ OS: 'android', account: '', signOut: async () => {} }));
vi.mock('react-native', () => ({ Platform: phone, TurboModuleRegistry: { get: () => ({}) } }));
vi.mock('@react-native-google-signin/google-signin', () => ({
  statusCodes: {},
  GoogleSignin: {
    configure: () => {},
    hasPlayServices: async () => true,
    signOut: () => phone.signOut(),
    signIn: async () => ({ type: 'success', data: { user: { email: phone.account || 'picked@x.test' } } }),
  },
}));
beforeEach(() => vi.resetModules());

async function signIn() {
  const { googleClient } = await import('./googleClient.ts');
  googleClient?.configure({ webClientId: 'app.apps.googleusercontent.com' });
  return (await googleClient?.signIn())?.email;
}

it('asks for the account each time on Android, and signs in without a network for signing out', async () => {
  phone.account = 'last@x.test';
  phone.signOut = async () => void (phone.account = '');
  expect(await signIn()).toBe('picked@x.test');
  phone.signOut = () => Promise.reject(new Error('NETWORK_ERROR'));
  expect(await signIn()).toBe('picked@x.test');
});
