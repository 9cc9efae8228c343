import { AppHelper } from '../../core/AppHelper';
import { personalFolders } from '../../core/files/personalFolders';
import { openedDownloads } from '../../core/files/savedFiles';
import type { AppUser } from '../../core/session/types';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { logFailure } from '../../models/logFailure';
import { files } from '../../platform/files';
import { clearPageCookies } from '../../platform/pageCookies';
import { phoneDownloads } from '../../platform/phoneDownloads';
import { deletePickedCopies } from '../../platform/pickers';
import { push } from '../../platform/push';
import { forgetWaitingNotification } from '../notifications/openedNotifications';
import { clearVeriffVerified } from './veriffMarker';

type Person = Pick<AppUser, 'dbPointer'>;

interface UserData {
  /** Keys in `StorageHelper`. */
  keys?: string[];
  /** Files, and folders with everything in them. */
  paths?: (person: Person) => string[] | Promise<string[]>;
  /** Deletes what is stored in any other way. */
  forget?: () => unknown;
}

const { keys } = StorageHelper;

const PASSING_COPY = /^(?:notice-|upload-|attachment_audio_)/;

/** Copies of notifications' pictures, and of files that were being sent or played when the app was closed. */
async function passingCopies(): Promise<string[]> {
  const folder = files.temporaryDirectory;
  return (await files.list(folder))
    .filter((name) => PASSING_COPY.test(name))
    .map((name) => `${folder}/${name}`);
}

/**
 * Everything that a logout deletes from this device. A feature that stores something about the signed-in user
 * adds a row. What people have saved themselves stays, and so do their offline modules.
 *
 * `keySessionOwner` goes last, and stays if the push token does: by it, somebody else's sign-in knows that it has
 * to delete what this logout could not.
 */
const userData: Record<string, UserData> = {
  /** Everything that could sign somebody in again, with or without a network. */
  signIn: { keys: [keys.keyUserRef, keys.keyPassword, keys.keyRefreshToken, keys.keyAuthResponse] },
  firstSteps: { keys: [keys.keyOnboardingStatus] },
  /** Notifications that wait to be shown on the home screen. */
  notifications: {
    keys: [keys.keyLastInitialNotificationData, keys.keyClassroomLiveSessionId],
    forget: forgetWaitingNotification,
  },
  /** Notifications in the system's tray. Those of a host app would be removed, too, so they stay there. */
  shownNotifications: { forget: () => AppHelper.isInAppIntegration() || push.cancelAll() },
  /** Results of assessments that the server has not accepted yet. */
  assessmentResults: {
    keys: [keys.keyGrowthLevels, keys.keySkillAssessments, keys.keyProficiencyAssessments],
  },
  identityCheck: { forget: clearVeriffVerified },
  /** Cookies of web pages: partners' pages would greet the next person with this one's name. */
  pageSignIns: { forget: clearPageCookies },
  /** Chat messages that were written without a connection and are not sent yet. */
  unsentMessages: { keys: [keys.keyUnsentMessages] },
  chatFiles: { paths: (person) => [personalFolders.chat(person)] },
  recordings: { paths: () => [personalFolders.recordings()] },
  shownDownloads: { paths: async () => [...phoneDownloads.copies(), ...(await openedDownloads())] },
  passingCopies: { paths: passingCopies },
  /** A host app may keep its own files in the same folders. */
  pickedFiles: { forget: () => AppHelper.isInAppIntegration() || deletePickedCopies() },
};

const rows = Object.values(userData);

/** Deletes the stored keys. Rejects when that fails: the person is still signed in then. */
export const removeKeys = () => StorageHelper.multiRemove(rows.flatMap((row) => row.keys ?? []));

async function removeRow({ paths, forget }: UserData, person: Person) {
  await forget?.();
  for (const path of (await paths?.(person)) ?? []) await files.delete(path);
}

/** Deletes everything else after the session has ended. A failure is logged and does not stop the logout. */
export async function removeUserData(person: Person = AppHelper.getAppUser()): Promise<void> {
  await Promise.all(
    rows.map((row) => removeRow(row, person).catch((failure) => logFailure('userData', failure))),
  );
}
