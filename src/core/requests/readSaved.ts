import { isRecord } from '../lib/readValues';
import { refusalOf } from './throwIfRefused';

/**
 * Reads the saved record from a reply that contains it, or only its id. Throws for any other reply: nothing
 * was saved, and what somebody typed must stay.
 */
export function readSaved<Saved extends object>(reply: unknown, idKey: string & keyof Saved): Saved {
  const id = isRecord(reply) ? reply[idKey] : reply;
  const isId = typeof id === 'number' || typeof id === 'string';
  if (!isId || !(Number(id) > 0)) throw refusalOf(reply);
  return (isRecord(reply) ? reply : { [idKey]: Number(id) }) as Saved;
}
