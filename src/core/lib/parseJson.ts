/** Reads JSON; undefined when it is missing or broken. */
export function parseJson<T = any>(text: unknown): T | undefined {
  if (typeof text !== 'string' || text === '') return undefined;
  try {
    return JSON.parse(text) as T;
  } catch {
    return undefined;
  }
}
