import { parseJson } from '../core/lib/parseJson';

// What a server record holds may be missing or unreadable: models take it as absent then.

export const isRecord = (value: unknown): value is Record<string, any> =>
  value !== null && typeof value === 'object' && !Array.isArray(value);

/** Settings that travel as JSON text inside a record. */
export function readRecord(value: unknown): Record<string, any> {
  const read = typeof value === 'string' ? parseJson(value) : value;
  return isRecord(read) ? read : {};
}

export const readList = <T = any>(value: unknown): T[] => (Array.isArray(value) ? value : []);

export const readRecords = <T extends object = Record<string, any>>(value: unknown): T[] =>
  readList(value).filter(isRecord) as T[];

/** The named members that a record has, whatever they hold. */
export const presentMembers = (record: Record<string, any>, names: readonly string[]) =>
  Object.fromEntries(names.filter((name) => Object.hasOwn(record, name)).map((name) => [name, record[name]]));
