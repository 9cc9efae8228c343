import { TurboModuleRegistry } from 'react-native';
import type { FirebaseMessages } from './firebaseMessages';

/** Builds without Firebase's settings file are made without its code. */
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
