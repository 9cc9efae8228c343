import { AppHelper } from '../../core/AppHelper';
import { personalFolders } from '../../core/files/personalFolders';
import { savedFilesFolder } from '../../core/files/savedFiles';
import type { AppUser } from '../../core/session/types';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { logFailure } from '../../models/logFailure';
import { files } from '../../platform/files';
import { clearPageCookies } from '../../platform/pageCookies';
import { phoneDownloads } from '../../platform/phoneDownloads';
import { pickedCopies } from '../../platform/pickers';
import { push } from '../../platform/push';
import { clearVeriffVerified } from './veriffMarker';

type Person = Pick<AppUser, 'dbPointer'>;

interface LeftBehind {
  /** Of `StorageHelper`. */
  keys?: string[];
  /** Files, and folders with all they hold. */
  paths?: (person: Person) => string[] | Promise<string[]>;
  /** For what is kept in another way. */
  forget?: () => unknown;
}

const { keys } = StorageHelper;

/** Earlier versions kept them beside the documents; on iPhones, so does whoever saves one. */
async function earlierRecordings(): Promise<string[]> {
  const folder = files.documentsDirectory;
  if (savedFilesFolder() === folder) return [];
  const names = await files.list(folder);
  return names.filter((name) => name.startsWith('AudioFile-')).map((name) => `${folder}/${name}`);
}

const PASSING_COPY = /^(?:notice-|upload-|attachment_audio_)/;

/** The pictures of notices, and what was sent or played when the app was ended. */
async function passingCopies(): Promise<string[]> {
  const folder = files.temporaryDirectory;
  return (await files.list(folder))
    .filter((name) => PASSING_COPY.test(name))
    .map((name) => `${folder}/${name}`);
}

/**
 * All that logging out takes along from this device. A feature that keeps something of whoever is signed in adds
 * a row; what people have saved themselves stays, and so do their offline modules.
 */
const leftBehind: Record<string, LeftBehind> = {
  /** Everything that could sign somebody in again, with or without a network. */
  signIn: { keys: [keys.keyUserRef, keys.keyPassword, keys.keyRefreshToken, keys.keyAuthResponse] },
  owner: { keys: [keys.keySessionOwner] },
  firstSteps: { keys: [keys.keyOnboardingStatus] },
  /** What waited to be shown on the home screen. */
  notices: { keys: [keys.keyLastInitialNotificationData, keys.keyClassroomLiveSessionId] },
  /** A host app's own would go with them. */
  shownNotices: { forget: () => AppHelper.isInAppIntegration() || push.cancelAll() },
  /** Of assessments that the server has still to take. */
  assessmentResults: {
    keys: [keys.keyGrowthLevels, keys.keySkillAssessments, keys.keyProficiencyAssessments],
  },
  identityCheck: { forget: clearVeriffVerified },
  /** Partners' pages would greet the next person as this one. */
  pageSignIns: { forget: clearPageCookies },
  /** What was written to others without a connection. */
  unsentMessages: { keys: [keys.keyUnsentMessages] },
  chatFiles: { paths: (person) => [personalFolders.chat(person)] },
  recordings: { paths: async () => [personalFolders.recordings(), ...(await earlierRecordings())] },
  shownDownloads: { paths: () => phoneDownloads.copies() },
  passingCopies: { paths: passingCopies },
  pickedFiles: { paths: () => pickedCopies.map((name) => `${files.temporaryDirectory}/${name}`) },
};

const rows = Object.values(leftBehind);

/** Rejects when something could not be removed: then the person is still signed in. */
export const removeKeys = () => StorageHelper.multiRemove(rows.flatMap((row) => row.keys ?? []));

async function removeRow({ paths, forget }: LeftBehind, person: Person) {
  await forget?.();
  for (const path of (await paths?.(person)) ?? []) await files.delete(path);
}

/** The rest, once the session has ended: whatever resists keeps nobody from leaving. */
export async function removeLeftBehind(person: Person = AppHelper.getAppUser()): Promise<void> {
  await Promise.all(
    rows.map((row) => removeRow(row, person).catch((failure) => logFailure('leftBehind', failure))),
  );
}
