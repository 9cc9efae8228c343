import { parseJson } from '../../../core/lib/parseJson';
import { isRecord } from '../../../core/lib/readValues';
import { decodeUri } from '../../../platform/decodeUri';

const MAX_ENCODINGS = 2;

/** Reads a message from packaged content. Some packages URL-encode their messages once or twice. */
export function readStatement(text: unknown): Record<string, any> | undefined {
  if (typeof text !== 'string') return undefined;
  let plain = text;
  for (let encodings = 0; encodings <= MAX_ENCODINGS; encodings++) {
    const statement = parseJson(plain);
    if (isRecord(statement)) return statement;
    plain = decodeUri(plain);
  }
  return undefined;
}
