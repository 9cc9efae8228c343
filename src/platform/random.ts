import * as Crypto from 'expo-crypto';

export const randomBytes = (length: number): Uint8Array => Crypto.getRandomBytes(length);

export const randomUUID = (): string => Crypto.randomUUID();
