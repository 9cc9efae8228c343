import { AppHelper } from '../../core/AppHelper';
import { readNumber } from '../../core/lib/readValues';
import { expectReply } from '../../core/requests/expectReply';
import { getAlsoOffline } from '../../core/requests/getAlsoOffline';
import { getJson } from '../../core/requests/request';
import { Activity } from '../../models/activity/Activity';
import type { ActivityAddress } from '../ActivityLoader';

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

export const getYoutubeActivityDetails = (address: ActivityAddress) =>
  readDetails<YoutubeDetails>(
    getJson(`${addressOf(Activity.ActivityTypes.YOUTUBE_VIDEO, address)}&canGetAnalyticsMetaData=true`),
  );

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
  const details = await readDetails<InteractiveDetails>(
    getAlsoOffline(addressOf(Activity.ActivityTypes.INTERACTIVE, address), { failSilentlyOffline: true }),
  );
  const launchUrl = await AppHelper.getInteractiveActivityUrl(details.convertedPagesInfo?.[0]?.pageUrl);
  return { ...details, launchUrl };
}
