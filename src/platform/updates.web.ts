import { buildSettings } from './buildSettings';
import { restart } from './restart';
import type { Release, UpdateService } from './updateTypes';

export type { Release, UpdateService } from './updateTypes';

interface ListedRelease extends Release {
  url: string;
  /** SHA-256 of the file, in hexadecimal digits. */
  hash: string;
}

const KEY = 'korval.release';

const toHex = (bytes: Uint8Array) => Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
const numberOf = (label: string | null) => Number(label?.match(/\d+/)?.[0] ?? 0);
const runningLabel = () => window.localStorage.getItem(KEY);

let found: ListedRelease | null = null;
let downloaded: ListedRelease | null = null;

/**
 * In browsers, every reload brings the newest code. To try out how an update looks, releases come from a list
 * at the build's `UPDATE_URL`: { releases: [{ label, isMandatory, url, hash }] }.
 */
export const updates: UpdateService = {
  check: async (deploymentKey = '') => {
    found = null;
    if (!buildSettings.UPDATE_URL) return null;
    const reply = await fetch(
      `${buildSettings.UPDATE_URL}?deploymentKey=${encodeURIComponent(deploymentKey)}`,
    );
    if (!reply.ok) throw new Error(`The update service answered ${reply.status}`);
    const { releases = [] } = (await reply.json()) as { releases?: ListedRelease[] };
    const newest = releases.reduce<ListedRelease | null>(
      (best, release) => (numberOf(release.label) > numberOf(best?.label ?? runningLabel()) ? release : best),
      null,
    );
    found = newest;
    return newest && { label: newest.label, isMandatory: newest.isMandatory === true };
  },
  download: async (onProgress) => {
    const release = found;
    downloaded = null;
    if (!release) throw new Error('There is no newer release');
    const reply = await fetch(new URL(release.url, new URL(buildSettings.UPDATE_URL, window.location.href)));
    if (!reply.ok) throw new Error(`The update service answered ${reply.status}`);
    const total = Number(reply.headers.get('content-length')) || 0;
    const digest = (await import('@noble/hashes/sha2.js')).sha256.create();
    let received = 0;
    const reader = reply.body?.getReader();
    for (let next = await reader?.read(); next && !next.done; next = await reader?.read()) {
      digest.update(next.value);
      received += next.value.length;
      onProgress?.(received, Math.max(total, received));
    }
    if (toHex(digest.digest()) !== String(release.hash).toLowerCase()) {
      throw new Error('The release is not what the service announced');
    }
    downloaded = release;
  },
  apply: async () => {
    if (!downloaded) throw new Error('No release was downloaded');
    window.localStorage.setItem(KEY, downloaded.label);
    await restart();
  },
  getRunningLabel: async () => runningLabel(),
};
