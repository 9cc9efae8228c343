import { buildSettings } from '../../platform/buildSettings';
import { keyValueStorage } from '../../platform/keyValueStorage';
import { onDeletedByOtherTab } from '../../platform/otherTabs';
import { decryptWithPassPhrase, encryptLongWithPassPhrase, encryptWithPassPhrase } from './passPhraseCipher';
import { storageKeys } from './storageKeys';
import { getDecryptedValue, getEncryptedValue } from './textCipher';

const PREFIX = '@KorvalEN:';
const emptyFn = () => {};

type Callback = (error: unknown, value?: any) => void;

/**
 * The last value written or read by key, with its JSON, so that reading it again needs no decryption: a start
 * reads large values twice, such as the texts of a language, and the sign-in reply just as the home opens.
 */
const known = new Map<string, { stored: string; json: string }>();

const LONG = 10_000;

/**
 * Long values that are still being encrypted. Writing or removing the key again replaces the entry, and the
 * old value is never stored.
 */
const encryptions = new Map<string, Promise<string>>();

function keep(key: string, json: string, stored: string) {
  encryptions.delete(key);
  known.set(key, { stored, json });
  return keyValueStorage.setItem(PREFIX + key, stored);
}

async function write(key: string, value: unknown) {
  const json = JSON.stringify(value ?? null);
  const encrypt = () => encryptWithPassPhrase(json, buildSettings.STORAGE_PASS_PHRASE);
  if (json.length < LONG) return keep(key, json, encrypt());
  const encryption = encryptLongWithPassPhrase(json, buildSettings.STORAGE_PASS_PHRASE).catch(encrypt);
  encryptions.set(key, encryption);
  const stored = await encryption;
  if (encryptions.get(key) === encryption) await keep(key, json, stored);
}

const read = async (key: string) => encryptions.get(key) ?? keyValueStorage.getItem(PREFIX + key);

function forget(key: string) {
  encryptions.delete(key);
  known.delete(key);
}

function decode(key: string, stored: string | null) {
  if (stored === null) return null;
  let last = known.get(key);
  if (last?.stored !== stored) {
    last = { stored, json: decryptWithPassPhrase(stored, buildSettings.STORAGE_PASS_PHRASE) };
    known.set(key, last);
  }
  return JSON.parse(last.json);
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
      await write(key, value);
    } catch (reason) {
      error = reason;
    }
    callback(error);
    done();
  }

  static async getItem(key: string, callback: Callback = emptyFn, onResult: (value: any) => void = emptyFn) {
    let stored: string | null;
    try {
      stored = await read(key);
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
    forget(key);
    try {
      await keyValueStorage.removeItem(PREFIX + key);
    } catch (reason) {
      error = reason;
    }
    callback(error);
    done(undefined);
  }

  static async multiRemove(keys: string[]): Promise<true> {
    for (const key of keys) forget(key);
    try {
      await keyValueStorage.multiRemove(keys.map((key) => PREFIX + key));
      return true;
    } catch {
      throw false;
    }
  }

  static async getItemPromise<T = any>(key: string): Promise<T | null> {
    return decode(key, await read(key));
  }

  /** For start-up and sign-in, which must not fail here: a value that cannot be read is null. */
  static async getItemOrNull<T = any>(key: string): Promise<T | null> {
    try {
      return await StorageHelper.getItemPromise<T>(key);
    } catch {
      return null;
    }
  }

  static async setItemPromise(key: string, value: unknown): Promise<true> {
    await write(key, value);
    return true;
  }

  /** Calls the listener when another tab of the browser deletes the key. Returns how to unsubscribe. */
  static onDeletedByOtherTab = (key: string, listener: () => void) =>
    onDeletedByOtherTab(PREFIX + key, listener);
}
