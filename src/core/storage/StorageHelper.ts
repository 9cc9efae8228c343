import { buildSettings } from '../../platform/buildSettings';
import { keyValueStorage } from '../../platform/keyValueStorage';
import { decryptWithPassPhrase, encryptWithPassPhrase } from './passPhraseCipher';
import { storageKeys } from './storageKeys';
import { getDecryptedValue, getEncryptedValue } from './textCipher';

const PREFIX = '@KorvalEN:';
const emptyFn = () => {};

type Callback = (error: unknown, value?: any) => void;

const encode = (value: unknown) =>
  encryptWithPassPhrase(JSON.stringify(value ?? null), buildSettings.STORAGE_PASS_PHRASE);

const decode = (stored: string | null) =>
  stored === null ? null : JSON.parse(decryptWithPassPhrase(stored, buildSettings.STORAGE_PASS_PHRASE));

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
      await keyValueStorage.setItem(PREFIX + key, encode(value));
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
    const value = decode(stored);
    callback(null, value);
    onResult(value);
  }

  static async deleteItem(
    key: string,
    callback: Callback = emptyFn,
    done: (result?: unknown) => void = emptyFn,
  ) {
    let error: unknown = null;
    try {
      await keyValueStorage.removeItem(PREFIX + key);
    } catch (reason) {
      error = reason;
    }
    callback(error);
    done(undefined);
  }

  static async multiRemove(keys: string[]): Promise<true> {
    try {
      await keyValueStorage.multiRemove(keys.map((key) => PREFIX + key));
      return true;
    } catch {
      throw false;
    }
  }

  static async getItemPromise<T = any>(key: string): Promise<T | null> {
    return decode(await keyValueStorage.getItem(PREFIX + key));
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
    await keyValueStorage.setItem(PREFIX + key, encode(value));
    return true;
  }
}
