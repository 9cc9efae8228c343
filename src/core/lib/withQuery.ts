import { urlPart } from './urlPart';

/** An address with its query. The path has to be encoded already. */
export function withQuery(path: string, query: Record<string, unknown>): string {
  const pairs = Object.entries(query).map(([name, value]) => `${name}=${urlPart(value)}`);
  return pairs.length > 0 ? `${path}?${pairs.join('&')}` : path;
}
