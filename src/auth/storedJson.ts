import { parseJson } from '../core/lib/parseJson';
import { StorageHelper } from '../core/storage/StorageHelper';

/** A record that is stored as JSON text; undefined when there is none that can be read. */
export async function readStoredJson<T = any>(key: string): Promise<T | undefined> {
  const stored = await StorageHelper.getItemOrNull(key);
  const value = typeof stored === 'string' ? parseJson(stored) : stored;
  return value ?? undefined;
}
