import { buildSettings } from '../../platform/buildSettings';
import { AppHelper } from '../AppHelper';
import { showSnackbar } from '../notices';
import { httpClient } from '../requests/httpClient';
import { sendCommand } from '../requests/sendCommand';
import { StorageHelper } from '../storage/StorageHelper';
import { CurrentTheme } from '../theme/CurrentTheme';
import { CurrentLanguage, getLanguages } from './CurrentLanguage';
import { LocalesHelper } from './LocalesHelper';
import { withWholeSentences } from './wholeSentences';

/** Milliseconds. Sign-in waits for the language files, so a silent server must not hold it up for long. */
const TIMEOUT = 15_000;
const NO_TENANT = 'General';

interface ManifestEntry {
  dir?: string;
  version?: string | number;
}

type Texts = Record<string, unknown>;

export const BlobUtil = {
  /** Reads a JSON file from the asset store, bypassing all caches. */
  async getBlobJsonFile<T = any>(url: string, failureText = ''): Promise<T> {
    try {
      const reply = await httpClient.request({
        url: url + BlobUtil.getApiVersionForClearCache(),
        cache: 'no-cache',
        timeout: TIMEOUT,
      });
      if (!reply.ok) throw new Error(`${url} answered ${reply.status}`);
      return reply.json<T>();
    } catch (error) {
      if (failureText) BlobUtil.showFailedToFetchSnackbar(failureText);
      throw error;
    }
  },

  getApiVersionForClearCache: () => `?v=${Date.now()}`,

  showFailedToFetchSnackbar(text: string) {
    showSnackbar({
      text,
      duration: 'indefinite',
      backgroundColor: CurrentTheme.Theme.ALERT,
      action: { text: CurrentLanguage.Language.common.dismissText, textColor: CurrentTheme.Theme.WHITE },
    });
  },
};

const isMap = (value: unknown): value is Texts =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** The JSON object at this address, or null when it cannot be loaded. */
export async function downloadFile(url: string): Promise<Texts | null> {
  try {
    const file = await BlobUtil.getBlobJsonFile(url);
    return isMap(file) ? file : null;
  } catch {
    return null;
  }
}

export const isLocalManifestUpToDate = (local: ManifestEntry = {}, remote: ManifestEntry = {}): boolean =>
  Object.keys(local).length > 0 &&
  local.dir === remote.dir &&
  (local.version as number) >= (remote.version as number);

const folder = (path: string) => `${buildSettings.ASSET_STORE_URL}/AppContent/language/${path}`;

export function getCommonStorageKeysAndPath() {
  const commonPath = folder('common');
  return {
    commonManifestStorageKey: 'commonManifest',
    commonLanguageStorageKey: 'commonLanguageJson',
    commonPath,
    commonManifestPath: `${commonPath}/manifest.json`,
  };
}

const currentTenant = () => AppHelper.dbPointer || NO_TENANT;

export function getClientStorageKeysAndPath() {
  const tenant = currentTenant();
  const clientPath = folder(`clients/${encodeURIComponent(tenant)}`);
  // The login screen's texts are stored separately: otherwise, they and the organisation's would replace each
  // other at every start.
  const set = tenant === NO_TENANT ? 'general' : 'client';
  return {
    clientManifestStorageKey: `${set}Manifest`,
    clientLanguageStorageKey: `${set}LanguageJson`,
    clientPath,
    clientManifestPath: `${clientPath}/manifest.json`,
  };
}

interface LanguageSet {
  path: string;
  manifestPath: string;
  manifestKey: string;
  fileKey: string;
  /** The language, and for client texts the organisation, of the texts stored under `fileKey`. */
  owner: string;
  /** A newer fetch has begun, perhaps for another organisation: this one must not overwrite its texts. */
  isOvertaken: () => boolean;
}

/** The latest fetch of each language. */
const newest = new Map<string, symbol>();

/** The texts of one set: the stored ones if they are up to date, or if nothing newer can be loaded. */
async function readSet(set: LanguageSet, language: string) {
  const { path, manifestPath, manifestKey, fileKey, owner } = set;
  const ownerKey = `${fileKey}Owner`;
  const [storedEntry, storedFile, storedOwner, manifest] = await Promise.all([
    StorageHelper.getItemOrNull<ManifestEntry>(manifestKey),
    StorageHelper.getItemOrNull<Texts>(fileKey),
    StorageHelper.getItemOrNull<string>(ownerKey),
    downloadFile(manifestPath),
  ]);
  const stored = storedOwner === null || storedOwner === owner ? storedFile : null;
  const keep = async (entry: ManifestEntry, file: Texts) => {
    if (set.isOvertaken()) return file;
    await StorageHelper.setItem(ownerKey, owner);
    await StorageHelper.setItem(fileKey, file);
    await StorageHelper.setItem(manifestKey, entry);
    return file;
  };

  if (!manifest) return stored ?? {};
  const entry = manifest[language];
  if (!isMap(entry)) return keep({}, {});
  if (stored && isLocalManifestUpToDate(storedEntry ?? {}, entry)) return stored;
  const file = await downloadFile(`${path}/${entry.dir}/${entry.version}.json`);
  return file ? keep(entry, file) : (stored ?? {});
}

/** Lays texts over a table. Values of another type are left out, since screens rely on the table's shape. */
export function layOver(base: any, over: any): any {
  if (base === undefined) return over;
  if (typeof over !== typeof base || over === null || Array.isArray(over) !== Array.isArray(base))
    return base;
  if (typeof base !== 'object') return over;
  const laid = Array.isArray(base) ? [...base] : { ...base };
  for (const key of Object.keys(over)) laid[key] = layOver(laid[key], over[key]);
  return laid;
}

/** Builds the current language's table from the built-in texts and the language files. */
export async function fetchLanguage(): Promise<void> {
  const language = CurrentLanguage.languageKey;
  const own = Symbol();
  newest.set(language, own);
  const isOvertaken = () => newest.get(language) !== own;
  const common = getCommonStorageKeysAndPath();
  const client = getClientStorageKeysAndPath();
  const [commonTexts, clientTexts] = await Promise.all([
    readSet(
      {
        path: common.commonPath,
        manifestPath: common.commonManifestPath,
        manifestKey: common.commonManifestStorageKey,
        fileKey: common.commonLanguageStorageKey,
        owner: language,
        isOvertaken,
      },
      language,
    ),
    readSet(
      {
        path: client.clientPath,
        manifestPath: client.clientManifestPath,
        manifestKey: client.clientManifestStorageKey,
        fileKey: client.clientLanguageStorageKey,
        owner: `${currentTenant()}/${language}`,
        isOvertaken,
      },
      language,
    ),
  ]);
  if (isOvertaken()) return;
  // Start from the built-in table: the current English one may hold the terms of another organisation.
  const forAll = layOver(CurrentLanguage.localLanguageFile, withWholeSentences(commonTexts));
  const table = layOver(forAll, withWholeSentences(clientTexts));
  // The user may have switched languages in the meantime: the texts belong to the language that was fetched.
  CurrentLanguage.languagesJson[language] = table;
}

/** Switches the app to a language that this edition offers; any other key changes nothing. */
export async function changeCurrentLanguage(key: string, isFromLogin = false): Promise<void> {
  if (!getLanguages().includes(key)) return;
  CurrentLanguage.languageKey = key;
  if (isFromLogin) {
    CurrentLanguage.setLangSwitchedInLogin = true;
    // Switching to or from Arabic restarts the app: without this, the choice would be lost before sign-in.
    await StorageHelper.setItem(StorageHelper.keys.keyLangSwitchedInLogin, true);
  }
  await StorageHelper.setItem(StorageHelper.keys.keyLanguage, key);
  await fetchLanguage();
  LocalesHelper.checkRTL();
}

/** Sends the server the language that the signed-in user prefers. */
export const updateLanguage = (language: string): Promise<unknown> =>
  sendCommand(AppHelper.getApiUrl('api/user/updateUserLanguage'), { language });
