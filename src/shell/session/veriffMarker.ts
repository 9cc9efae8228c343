import { parseJson } from '../../core/lib/parseJson';
import { keyValueStorage } from '../../platform/keyValueStorage';

const KEY = 'veriff_verification_status';
const LIFETIME = 2 * 60 * 60 * 1000;

/** Remembers that the person has just proved who they are. */
export async function saveVeriffVerified(): Promise<void> {
  try {
    await keyValueStorage.setItem(KEY, JSON.stringify({ verified: true, verifiedAt: Date.now() }));
  } catch {
    // If the marker is missing, the next check just runs again.
  }
}

export async function clearVeriffVerified(): Promise<void> {
  try {
    await keyValueStorage.removeItem(KEY);
  } catch {
    // The marker expires by itself.
  }
}

/** Whether an identity check is due: always, unless one was passed within the last two hours. */
export async function shouldCallVeriff(): Promise<boolean> {
  try {
    const marker = parseJson(await keyValueStorage.getItem(KEY));
    if (marker?.verified !== true || !marker.verifiedAt) return true;
    return !(Date.now() - marker.verifiedAt < LIFETIME);
  } catch {
    return true;
  }
}
