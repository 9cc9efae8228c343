import { existsSync, readFileSync, statSync } from 'node:fs';
import { extname, join, normalize, resolve } from 'node:path';
import { type Call, Reply } from './router.ts';

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.ico': 'image/x-icon',
  '.ttf': 'font/ttf',
  '.woff2': 'font/woff2',
  '.wasm': 'application/wasm',
  '.mp4': 'video/mp4',
};

const BUILT_FOR = 'http://localhost:4100';

/** Serves a browser build. Addresses without a file are the app's own routes and get its start page. */
export function appFolder(folder: string): (call: Call) => Reply {
  const root = resolve(folder);
  if (!existsSync(join(root, 'index.html'))) throw new Error(`There is no built app in ${root}.`);
  const built = new Map<string, string>();

  const fileAt = (path: string): string | null => {
    const asked = join(root, normalize(decodeURI(path)));
    return asked.startsWith(root) && existsSync(asked) && statSync(asked).isFile() ? asked : null;
  };

  return ({ path, origin }) => {
    const file = fileAt(path);
    // A page of an older build asks for a script that no longer exists: the start page would be the wrong
    // answer.
    if (!file && path.startsWith('/app/')) return new Reply(404, 'text/plain', 'Not found');
    const found = file ?? join(root, 'index.html');
    const type = types[extname(found)] ?? 'application/octet-stream';
    const headers = {
      'Cache-Control': file && path.startsWith('/app/') ? 'max-age=31536000, immutable' : 'no-cache',
      'Content-Security-Policy': "frame-ancestors 'self'",
    };
    if (!found.endsWith('.js')) return new Reply(200, type, readFileSync(found), headers);
    // The build names BUILT_FOR as its server: replace it, since this server may have another port.
    const key = `${origin} ${found}`;
    const script = built.get(key) ?? readFileSync(found, 'utf8').replaceAll(BUILT_FOR, origin);
    built.set(key, script);
    return new Reply(200, type, Buffer.from(script), headers);
  };
}
