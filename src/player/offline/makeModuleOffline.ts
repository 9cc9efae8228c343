import { AppHelper } from '../../core/AppHelper';
import { FileProcessing } from '../../core/files/FileProcessing';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { readNumber, readRecords } from '../../core/lib/readValues';
import { type DownloadItem, OfflineHelper } from '../../core/offline/OfflineHelper';
import { getAlsoOffline } from '../../core/requests/getAlsoOffline';
import { isSamePerson } from '../../core/session/session';
import { Activity } from '../../models/activity/Activity';
import { LearnerModule } from '../../models/module/LearnerModule';
import type { ModuleRecord } from '../../models/module/ModuleFields';
import { deleteFilesOf } from '../../modules/downloads/deleteOfflineCopy';
import { fetchOfflinePlayers } from '../../modules/downloads/fetchOfflinePlayers';
import { ModuleActivitiesApi } from '../../modules/ModuleActivitiesApi';
import { QuizParticipantApi } from '../quiz/QuizParticipantApi';

type OfflineFileEntry = Required<DownloadItem>;

interface ModuleToDownload {
  moduleId: number;
  moduleType: number;
  /** Empty when there is none. */
  moduleImageUrl: string;
  /** The copy on the device is of an earlier version. */
  isStale: boolean;
}

const { DIGITAL_WHITEBOARD, VIDEO, QUIZ } = Activity.ActivityTypes;

const entry = (urls: string[], cumulativeFileSize = 0): OfflineFileEntry => ({
  urls,
  cumulativeFileSize,
  fileNameToSave: '',
});

/**
 * Whether a quiz works offline: further attempts and proctoring need the server. Loading the quiz also stores
 * it on the device.
 */
async function isQuizOfflineReady({ activityId }: Activity, moduleId: number) {
  const address = { quizId: activityId, isHostedModule: false, moduleId };
  const { quizSettings } = await QuizParticipantApi.retrieveQuizForParticipant(address);
  return quizSettings.reattemptsAllowed === 0 && !quizSettings.isProctoredQuiz;
}

/**
 * Puts the activities in the learner's own language last. Some servers take a request for an activity's
 * details as opening it, and later continue in the language that was opened last.
 */
function inOrderOfRequests(record: ModuleRecord): Activity[] {
  const module = new LearnerModule(record);
  const own = new Set(
    module.activities.map(({ activityId }, position) => {
      const variants = module.getVariantInfoOfAnActivity(position);
      return module.getPreferredActivityFromAVariant(variants)?.activityId ?? activityId;
    }),
  );
  const all = readRecords(record.activities).map((one) => new Activity(one));
  const isOwn = ({ activityId }: Activity) => own.has(activityId);
  return [...all.filter((one) => !isOwn(one)), ...all.filter(isOwn)];
}

async function areOfflineReady(activities: Activity[], moduleId: number) {
  if (!activities.every(({ activityType }) => Activity.canMakeActivityOffline(activityType))) return false;
  for (const activity of activities) {
    if (activity.activityType === QUIZ && !(await isQuizOfflineReady(activity, moduleId))) return false;
  }
  return true;
}

interface FileDetails {
  cumulativeFileSize?: number;
  originalUrl?: string;
  extension?: string;
  convertedPagesInfo?: { pageUrl: string; previewUrl?: string }[] | null;
}

/**
 * Lists the files of one activity. Loading its details also stores them on the device, where the player finds
 * them by the same URL.
 */
async function filesOf(activity: Activity, moduleId: number): Promise<OfflineFileEntry[]> {
  const { activityType } = activity;
  if (activityType === QUIZ) return [];
  const path = activity.getApiMethodByActivityType(false, moduleId);
  const details = await getAlsoOffline<FileDetails | null>(AppHelper.getApiUrl(path), {
    isDownload: true,
  });
  const { cumulativeFileSize, originalUrl, extension } = details ?? {};
  const size = readNumber(cumulativeFileSize, 0);
  const pages = readRecords(details?.convertedPagesInfo);
  if (activityType === DIGITAL_WHITEBOARD) {
    return pages.map(({ pageUrl, previewUrl }) => entry([pageUrl], pageUrl === previewUrl ? size / 2 : size));
  }
  const url = originalUrl || (FileProcessing.isAudioFile(extension) && pages[0]?.pageUrl);
  return activityType === VIDEO && url ? [entry([url], size)] : [];
}

/**
 * Downloads a module for offline use. Resolves with false if something in it does not work offline. Rejects
 * if it could not be fetched or stored.
 */
export async function makeModuleOffline(module: ModuleToDownload) {
  const { moduleId, moduleType, moduleImageUrl, isStale } = module;
  const user = AppHelper.getAppUser();
  const record = await ModuleActivitiesApi.getModuleAndAllActivitiesForLearner(
    moduleId,
    moduleType,
    false,
    true,
  );
  const activities = inOrderOfRequests(record);
  if (!(await areOfflineReady(activities, moduleId))) return false;

  const cover = moduleImageUrl
    ? [entry([moduleImageUrl, SimpleFileHelper.getPosterImageUrl(moduleImageUrl)])]
    : [];
  const files: OfflineFileEntry[] = [];
  // Load the details one by one, because a module may have dozens of activities.
  for (const activity of activities) files.push(...(await filesOf(activity, moduleId)));
  const all = [...cover, ...files];
  if (all.length === 0) return false;

  // The download succeeds without the cover, because learners can do without it.
  const pictures = cover.flatMap(({ urls }) =>
    urls.map((url) => OfflineHelper.downloadFiles([entry([url])], isStale)),
  );
  let failure: unknown;
  const downloadAll = (areStale: boolean) =>
    OfflineHelper.downloadFiles(files, areStale, (error) => {
      failure = error;
    });
  const [areFilesThere] = await Promise.all([downloadAll(isStale), fetchOfflinePlayers(), ...pictures]);
  // Every sign-in makes a new user object, even when a link or a new language has restarted the app.
  const isStillThere = () => isSamePerson(user, AppHelper.getAppUser());
  // Check again: another module's copy may have been deleted since, with a video that both use.
  const areAllThere = areFilesThere && isStillThere() && (await downloadAll(false));
  // Somebody else may have signed in since.
  if (!areAllThere || !isStillThere()) throw failure ?? new Error('The module could not be kept');
  const copies = await OfflineHelper.retrieveModuleDataForUser(user.userName);
  const fileUrls = JSON.stringify(all);
  if (!(await OfflineHelper.persistModuleData(user.userName, { ...record, moduleImageUrl }, fileUrls))) {
    throw new Error('The module could not be kept');
  }
  const earlier = copies.find((copy) => copy.moduleId === moduleId);
  if (earlier && isStillThere()) {
    await deleteFilesOf(earlier, [...copies.filter((copy) => copy !== earlier), { fileUrls }]);
  }
  return true;
}
