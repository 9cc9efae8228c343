import { TurboModuleRegistry } from 'react-native';
import type { FirebaseMessages } from './firebaseMessages';

/** Null in a build without Firebase's settings file: such a build lacks the native code. */
const load = async () =>
  TurboModuleRegistry.get('NativeRNFBTurboMessaging') && (await import('@react-native-firebase/messaging'));

export const firebaseMessages: FirebaseMessages = {
  getToken: async () => {
    const client = await load();
    return client ? client.getToken(client.getMessaging()) : null;
  },
  deleteToken: async () => {
    const client = await load();
    await client?.deleteToken(client.getMessaging());
  },
  leaveBackgroundToApp: async () => {
    const client = await load();
    client?.setBackgroundMessageHandler(client.getMessaging(), async () => undefined);
  },
};
