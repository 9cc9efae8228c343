import { AppHelper } from '../../core/AppHelper';
import { expectReply } from '../../core/requests/expectReply';
import { getJson } from '../../core/requests/request';
import { Activity } from '../../models/activity/Activity';
import type { ActivityAddress } from '../ActivityLoader';

export interface WebLinkDetails {
  name: string;
  /** JSON text; its `url` is the link, with placeholders. */
  metaInformation: string;
  isCompleted: boolean;
  /** Minutes */
  cumulativeTimeSpent?: number | null;
  analyticsId: number;
}

export interface YoutubeDetails extends Omit<WebLinkDetails, 'name'> {
  /** JSON text of what the last visit has saved. */
  analyticsMetaData?: string | null;
}

const addressOf = (activityType: number, { activityId, isHostedModule, moduleId }: ActivityAddress) =>
  AppHelper.getApiUrl(
    new Activity({ activityId, activityType }).getApiMethodByActivityType(isHostedModule, moduleId),
  );

export const getWebLinkActivityDetails = (address: ActivityAddress) =>
  expectReply<WebLinkDetails>(getJson(addressOf(Activity.ActivityTypes.WEBLINK, address)));

export const getYoutubeActivityDetails = (address: ActivityAddress) =>
  expectReply<YoutubeDetails>(
    getJson(`${addressOf(Activity.ActivityTypes.YOUTUBE_VIDEO, address)}&canGetAnalyticsMetaData=true`),
  );

export interface InteractiveDetails {
  activityName: string;
  convertedPagesInfo: { pageUrl: string }[];
  isScrom?: boolean;
  isAnimatedPpt?: boolean;
  /** The content reports to a record store of its own, which may lie on another host. */
  isXAPI?: boolean;
  lrsConfig?: object;
  /** JSON texts of what earlier visits have saved, oldest first. */
  usageAnalytics?: string[] | null;
  isComplete: boolean;
  /** Minutes */
  cumulativeTimeSpent?: number | null;
  analyticsId: number;
  /** Where the content begins. */
  launchUrl: string;
}

export async function getInteractiveActivityDetails(address: ActivityAddress): Promise<InteractiveDetails> {
  const user = AppHelper.getAppUser();
  const details = await expectReply<InteractiveDetails>(
    getJson(addressOf(Activity.ActivityTypes.INTERACTIVE, address), {
      userName: user.userName,
      isOfflineEnabled: user.allowOffline(),
      failSilentlyOffline: true,
    }),
  );
  const launchUrl = await AppHelper.getInteractiveActivityUrl(details.convertedPagesInfo?.[0]?.pageUrl);
  return { ...details, launchUrl };
}
