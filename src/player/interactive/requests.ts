import { hashKey } from '@tanstack/react-query';
import { AppHelper } from '../../core/AppHelper';
import { readList, readNumber, readRecord } from '../../core/lib/readValues';
import { expectReply } from '../../core/requests/expectReply';
import { getAlsoOffline } from '../../core/requests/getAlsoOffline';
import { rememberOwnWrite, withOwnWrites } from '../../core/requests/ownWrites';
import { getJson } from '../../core/requests/request';
import { Activity } from '../../models/activity/Activity';
import type { ActivityAddress } from '../ActivityLoader';
import { awaitUsage } from '../analytics/usageUnderWay';
import { newestRecord } from './packages/ActivityInteractiveUsageAnalyticsModel';

export interface WebLinkDetails {
  name: string;
  /** JSON text. Its `url` is the link, with placeholders for the learner's details. */
  metaInformation: string;
  isCompleted: boolean;
  /** In minutes. */
  cumulativeTimeSpent: number;
  analyticsId: number;
}

export interface YoutubeDetails extends Omit<WebLinkDetails, 'name'> {
  /** JSON text with the last visit's position and watched time. */
  analyticsMetaData?: string | null;
}

const addressOf = (activityType: number, { activityId, isHostedModule, moduleId }: ActivityAddress) =>
  AppHelper.getApiUrl(
    new Activity({ activityId, activityType }).getApiMethodByActivityType(isHostedModule, moduleId),
  );

async function readDetails<Details extends { cumulativeTimeSpent: number }>(
  asked: Promise<Details | null>,
): Promise<Details> {
  const details = await expectReply(asked);
  return { ...details, cumulativeTimeSpent: readNumber(details.cumulativeTimeSpent, 0) };
}

export const getWebLinkActivityDetails = (address: ActivityAddress) =>
  readDetails<WebLinkDetails>(getJson(addressOf(Activity.ActivityTypes.WEBLINK, address)));

/** What a visit has saved until now. */
export interface SavedVisit {
  usage: unknown;
  /**
   * The keys of the usage that servers may still have instead: what the visit began with, and what it has sent
   * before.
   */
  replaced: string[];
  isCompleted: boolean;
  /** Includes earlier visits. */
  minutes: number;
}

/** Partners number their activities themselves, so ids can repeat. */
const placeOf = ({ activityId, isHostedModule, moduleId }: ActivityAddress) =>
  `visits of ${isHostedModule ? `partner's module ${moduleId}, ` : ''}activity ${activityId}`;

/** On a silent line, the usage may be under way for a minute. */
const rememberVisit = <Details>(address: ActivityAddress, repeat: (held: Details) => Details) =>
  rememberOwnWrite(placeOf(address), repeat, awaitUsage(address.activityId));

/** Opens an activity that continues where the last visit ended. */
async function continueVisits<Details extends { cumulativeTimeSpent: number }>(
  address: ActivityAddress,
  ask: () => Promise<Details | null>,
): Promise<Details> {
  return withOwnWrites(placeOf(address), await readDetails(ask()));
}

/** Equal usage has the same key, even if a server has stored its fields in another order. */
export const keyOfUsage = (usage: unknown) => hashKey([usage]);

/** Usage of another device stays, as it is newer. */
const isReplaced = ({ replaced }: SavedVisit, held: unknown) => replaced.includes(keyOfUsage(held));

const timeAfter = ({ minutes }: SavedVisit, held: { cumulativeTimeSpent: number }) => ({
  cumulativeTimeSpent: Math.max(held.cumulativeTimeSpent, minutes),
});

/** The position and watched time that the last visit has saved, in seconds. */
export function readWatching(text: YoutubeDetails['analyticsMetaData']) {
  const { lastPlayedDuration, totalWatchTime } = readRecord(text);
  return {
    lastPlayedDuration: readNumber(lastPlayedDuration, 0),
    totalWatchTime: readNumber(totalWatchTime, 0),
  };
}

const askForYoutube = (address: ActivityAddress) =>
  getJson<YoutubeDetails | null>(
    `${addressOf(Activity.ActivityTypes.YOUTUBE_VIDEO, address)}&canGetAnalyticsMetaData=true`,
  );

export const getYoutubeActivityDetails = (address: ActivityAddress) =>
  continueVisits(address, () => askForYoutube(address));

/**
 * Opens the next record of a visit and resolves with its `analyticsId`. Doesn't wait until progress made
 * offline is sent: the learner may pause again before that.
 */
export const openNextRecord = async (address: ActivityAddress) =>
  (await expectReply(askForYoutube(address))).analyticsId;

export const rememberWatching = (address: ActivityAddress, visit: SavedVisit) =>
  rememberVisit<YoutubeDetails>(address, (held) => ({
    ...held,
    ...timeAfter(visit, held),
    isCompleted: held.isCompleted || visit.isCompleted,
    analyticsMetaData: isReplaced(visit, readWatching(held.analyticsMetaData))
      ? JSON.stringify(visit.usage)
      : held.analyticsMetaData,
  }));

export interface InteractiveDetails {
  activityName: string;
  convertedPagesInfo: { pageUrl: string }[];
  isScrom?: boolean;
  isAnimatedPpt?: boolean;
  /** xAPI content reports to a record store of its own, which may be on another host. */
  isXAPI?: boolean;
  lrsConfig?: object | null;
  /** The data that earlier visits have saved, each a JSON text, oldest first. */
  usageAnalytics?: string[] | null;
  isComplete: boolean;
  /** In minutes. */
  cumulativeTimeSpent: number;
  analyticsId: number;
  /** The address at which the content starts. */
  launchUrl: string;
}

export async function getInteractiveActivityDetails(address: ActivityAddress): Promise<InteractiveDetails> {
  const details = await continueVisits<InteractiveDetails>(address, () =>
    getAlsoOffline(addressOf(Activity.ActivityTypes.INTERACTIVE, address), { failSilentlyOffline: true }),
  );
  const launchUrl = await AppHelper.getInteractiveActivityUrl(details.convertedPagesInfo?.[0]?.pageUrl);
  return { ...details, launchUrl };
}

export const rememberPackageUsage = (address: ActivityAddress, visit: SavedVisit) =>
  rememberVisit<InteractiveDetails>(address, (held) => ({
    ...held,
    ...timeAfter(visit, held),
    isComplete: held.isComplete || visit.isCompleted,
    usageAnalytics: isReplaced(visit, newestRecord(held.usageAnalytics))
      ? [...readList(held.usageAnalytics), JSON.stringify(visit.usage)]
      : held.usageAnalytics,
  }));
