import { buildSettings } from '../../platform/buildSettings';
import { keyValueStorage } from '../../platform/keyValueStorage';
import { decryptWithPassPhrase, encryptWithPassPhrase } from './passPhraseCipher';
import { storageKeys } from './storageKeys';
import { getDecryptedValue, getEncryptedValue } from './textCipher';

const PREFIX = '@KorvalEN:';
const emptyFn = () => {};

type Callback = (error: unknown, value?: any) => void;

/** What was written last: the sign-in’s answer is large, and read back just as the home opens. */
const written = new Map<string, { stored: string; json: string }>();

function encode(key: string, value: unknown) {
  const json = JSON.stringify(value ?? null);
  const stored = encryptWithPassPhrase(json, buildSettings.STORAGE_PASS_PHRASE);
  written.set(key, { stored, json });
  return stored;
}

function decode(key: string, stored: string | null) {
  if (stored === null) return null;
  const own = written.get(key);
  const isOwn = own?.stored === stored;
  return JSON.parse(isOwn ? own.json : decryptWithPassPhrase(stored, buildSettings.STORAGE_PASS_PHRASE));
}

/** The app's one store of small lasting values, encrypted on the device. */
export class StorageHelper {
  static keys = storageKeys;
  static getEncryptedValue = getEncryptedValue;
  static getDecryptedValue = getDecryptedValue;

  static async setItem(
    key: string,
    value: unknown,
    callback: Callback = emptyFn,
    done: () => void = emptyFn,
  ) {
    let error: unknown = null;
    try {
      await keyValueStorage.setItem(PREFIX + key, encode(key, value));
    } catch (reason) {
      error = reason;
    }
    callback(error);
    done();
  }

  static async getItem(key: string, callback: Callback = emptyFn, onResult: (value: any) => void = emptyFn) {
    let stored: string | null;
    try {
      stored = await keyValueStorage.getItem(PREFIX + key);
    } catch (error) {
      callback(error, null);
      onResult(null);
      return;
    }
    const value = decode(key, stored);
    callback(null, value);
    onResult(value);
  }

  static async deleteItem(
    key: string,
    callback: Callback = emptyFn,
    done: (result?: unknown) => void = emptyFn,
  ) {
    let error: unknown = null;
    written.delete(key);
    try {
      await keyValueStorage.removeItem(PREFIX + key);
    } catch (reason) {
      error = reason;
    }
    callback(error);
    done(undefined);
  }

  static async multiRemove(keys: string[]): Promise<true> {
    for (const key of keys) written.delete(key);
    try {
      await keyValueStorage.multiRemove(keys.map((key) => PREFIX + key));
      return true;
    } catch {
      throw false;
    }
  }

  static async getItemPromise<T = any>(key: string): Promise<T | null> {
    return decode(key, await keyValueStorage.getItem(PREFIX + key));
  }

  /** For start-up and sign-in, which must go on: a value that cannot be read is absent. */
  static async getItemOrNull<T = any>(key: string): Promise<T | null> {
    try {
      return await StorageHelper.getItemPromise<T>(key);
    } catch {
      return null;
    }
  }

  static async setItemPromise(key: string, value: unknown): Promise<true> {
    await keyValueStorage.setItem(PREFIX + key, encode(key, value));
    return true;
  }
}
