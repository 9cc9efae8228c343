import { AppHelper } from '../../core/AppHelper';
import { ActivityTypes } from '../../core/activityTypes';
import { FileProcessing } from '../../core/files/FileProcessing';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { parseJson } from '../../core/lib/parseJson';
import { readList, readNumber } from '../../core/lib/readValues';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { updateCachedReply } from '../../core/requests/replyCache';
import { requestText } from '../../core/requests/request';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { Activity } from '../../models/activity/Activity';
import type { ActivityAddress } from '../ActivityLoader';
import { getFileDetails } from '../getFileDetails';
import type { Segment } from './ActivityPlaybackUsageAnalyticsModel';
import { VideoActivity, type VideoActivityRecord } from './VideoActivity';

interface VideoReply extends VideoActivityRecord {
  /** The watched parts of earlier visits: an encrypted list of JSON texts. */
  learnerUsageAnalytics?: string | null;
}

function urlOf({ activityId, moduleId, isHostedModule }: ActivityAddress) {
  const activity = new Activity({ activityId, activityType: ActivityTypes.VIDEO });
  return AppHelper.getApiUrl(activity.getApiMethodByActivityType(isHostedModule, moduleId));
}

function readVisits(encrypted: VideoReply['learnerUsageAnalytics']): string[] {
  const { KEY, IV } = AppHelper.EncryptionConstants;
  try {
    return readList(parseJson(StorageHelper.getDecryptedValue(KEY, IV, encrypted ?? '')));
  } catch {
    return [];
  }
}

/** The address of the file that is downloaded for offline use; "" if there is none. */
const downloadedUrl = ({ convertedPagesInfo: [page], originalUrl, extension }: VideoActivity) =>
  originalUrl || (FileProcessing.isAudioFile(extension) ? page.pageUrl : '');

/** Offline, the video can only play from its copy on the device. */
async function takeOfflineCopy(details: VideoActivity) {
  const [page] = details.convertedPagesInfo;
  if (!page || AppHelper.getOnlineStatus() || !AppHelper.getAppUser().allowOffline()) return;
  const url = downloadedUrl(details);
  page.pageUrl = url && (await AppHelper.getOfflineVideoUrl(url));
}

/**
 * For a video that was opened online and has lost the connection: it continues from its copy on the device.
 * Without a copy it keeps its address, for when the connection is back.
 */
export async function changeToOfflineCopy(details: VideoActivity) {
  const [page] = details.convertedPagesInfo;
  const url = page && downloadedUrl(details);
  const found = url && (await AppHelper.getOfflineVideoUrl(url));
  if (found && found !== url) page.pageUrl = found;
}

/** Loads a video, which starts a visit on the server. */
export async function getVideoActivityDetails(address: ActivityAddress): Promise<VideoActivity> {
  const reply = await getFileDetails<VideoReply>(urlOf(address), (record) =>
    downloadedUrl(new VideoActivity(record)),
  );
  if (!reply) throw new Error('The film has no details');
  const details = new VideoActivity({ ...reply, usageAnalytics: readVisits(reply.learnerUsageAnalytics) });
  await takeOfflineCopy(details);
  return details;
}

export const fetchAdaptiveStreams = (playlistUrl: string) =>
  SimpleFileHelper.getAvailableAdaptiveStreams(playlistUrl);

/** `path` is relative to the main API. */
export const updateVideoInteractiveUserResponse = (path: string, body: object): Promise<string> =>
  requestText({
    serviceUrl: AppHelper.getApiUrl(path),
    callType: MethodTypes.POST,
    parameterString: JSON.stringify(body),
    failSilentlyOffline: true,
  });

interface VideoVisit {
  usage: Segment[];
  /** In seconds. */
  time: number;
  answeredQuestionIds: number[];
  isComplete: boolean;
}

/**
 * Adds this visit to the video's record that is stored for offline use. Otherwise the next visit offline
 * would start from the old progress.
 */
export const keepVisit = (address: ActivityAddress, visit: VideoVisit) =>
  updateCachedReply<VideoReply>(urlOf(address), (kept) => {
    const { KEY, IV } = AppHelper.EncryptionConstants;
    const visits = [...readVisits(kept.learnerUsageAnalytics), JSON.stringify(visit.usage)];
    return {
      ...kept,
      learnerUsageAnalytics: StorageHelper.getEncryptedValue(KEY, IV, JSON.stringify(visits)),
      cumulativeTimeSpent: readNumber(kept.cumulativeTimeSpent, 0) + visit.time / 60,
      userAnsweredQuestionIds: visit.answeredQuestionIds,
      isComplete: kept.isComplete || visit.isComplete,
    };
  });

/** Takes earlier visits out of the video's record that is stored for offline use. */
export const forgetWatching = (address: ActivityAddress) =>
  updateCachedReply<VideoReply>(urlOf(address), (kept) => ({
    ...kept,
    learnerUsageAnalytics: null,
    cumulativeTimeSpent: 0,
    userAnsweredQuestionIds: [],
    isComplete: false,
  }));
