import { parseJson } from './parseJson';

// Server records and settings may hold missing or broken values. These functions treat them as absent.

export const isRecord = (value: unknown): value is Record<string, any> =>
  value !== null && typeof value === 'object' && !Array.isArray(value);

/** Reads a record, or one that was sent as JSON text. */
export function readRecord(value: unknown): Record<string, any> {
  const read = typeof value === 'string' ? parseJson(value) : value;
  return isRecord(read) ? read : {};
}

interface ReadList {
  <Item>(value: readonly Item[] | null | undefined): Item[];
  <Item = any>(value: unknown): Item[];
}

export const readList: ReadList = (value: unknown) => (Array.isArray(value) ? value : []);

/**
 * Some servers send null for an empty list: it becomes []. A missing list stays missing, because such a reply
 * may not answer the request at all.
 */
export const withList = <Reply extends object>(reply: Reply, key: keyof Reply): Reply =>
  reply[key] === null ? { ...reply, [key]: [] } : reply;

/** Turns texts in these fields into numbers. Anything but a record stays as it came. */
export const withNumbers = <Reply extends object>(reply: Reply, keys: readonly (keyof Reply)[]): Reply =>
  isRecord(reply)
    ? {
        ...reply,
        ...Object.fromEntries(keys.flatMap((key) => (key in reply ? [[key, readNumeric(reply[key])]] : []))),
      }
    : reply;

interface ReadRecords {
  <Item extends object>(value: readonly (Item | null)[] | null | undefined): Item[];
  <Item extends object = Record<string, any>>(value: unknown): Item[];
}

export const readRecords: ReadRecords = (value: unknown) => readList(value).filter(isRecord) as any[];

export const readText = (value: unknown): string => (typeof value === 'string' ? value : '');

/** A number, or a text that holds one. */
export function readNumber(value: unknown, fallback: number): number {
  const isWritten = typeof value === 'number' || (typeof value === 'string' && value.trim() !== '');
  const number = isWritten ? Number(value) : Number.NaN;
  return Number.isFinite(number) ? number : fallback;
}

/** Reads a number that may be absent: a value that holds none stays as it came. */
export const readNumeric = <Value>(value: Value): Value => readNumber(value, value as number) as Value;

export const readId = (value: unknown): number | string | undefined =>
  typeof value === 'number' || typeof value === 'string' ? value : undefined;

/** Milliseconds since 1970; 0 for a value that isn't a valid date. */
export function readTime(value: unknown): number {
  const time = readNumber(value, 0);
  return Number.isNaN(new Date(time).getTime()) ? 0 : time;
}
