import { decodeUri } from './decodeUri';

const isAddress = (text: string) => /^[a-z][a-z0-9+.-]*:/i.test(text);

/** "file:///a%20b" and "/a b" both give "/a b"; other addresses (content:, blob:, data:) stay. */
export function toPath(pathOrUri: string): string {
  if (/^file:/i.test(pathOrUri)) return decodeUri(pathOrUri.replace(/^file:\/*/i, '/'));
  return pathOrUri;
}

export function toFileUri(pathOrUri: string): string {
  const path = toPath(pathOrUri);
  if (isAddress(path)) return path;
  return `file://${path.split('/').map(encodeURIComponent).join('/')}`;
}

export const folderOf = (path: string): string => path.slice(0, Math.max(path.lastIndexOf('/'), 0)) || '/';

export const nameOf = (path: string): string => path.slice(path.lastIndexOf('/') + 1);

/** Adds the count before the extension: "plan (1).pdf". A count of 0 leaves the name as it is. */
export function numberedName(name: string, count: number): string {
  if (count === 0) return name;
  const dot = name.lastIndexOf('.');
  return dot < 0 ? `${name} (${count})` : `${name.slice(0, dot)} (${count})${name.slice(dot)}`;
}
