import { readFileSync } from 'node:fs';
import { decrypt } from '../cipher.ts';
import type { Account } from '../data/accounts.ts';
import { ActivityType } from '../data/activities.ts';
import { findActivity, progressOf } from '../learning.ts';
import { badRequest, file, notAllowed, notFound } from '../router.ts';
import { seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { skillStateOf } from '../skillStates.ts';
import { MINUTE } from '../tokens.ts';
import { pageSizeOf } from '../web/documentPage.ts';
import { simplePdf } from '../web/simplePdf.ts';
import { hasPassedPackage, packageRecord } from './packages.ts';

interface Visit {
  userId: number;
  activityId: number;
  /** Index of this visit's entry in the learner's `usage`; each save overwrites it. */
  usageAt?: number;
}

const visits = seeded(() => new Map<number, Visit>());

function openVisit({ userId }: Account, activityId: number): number {
  const analyticsId = visits.now.size + 1;
  visits.now.set(analyticsId, { userId, activityId });
  return analyticsId;
}

/** The learner's part in the details of every activity: progress and earlier usage. */
export function visit(me: Account, activityId: number) {
  const { isCompleted, minutes, usage } = progressOf(me, activityId);
  return {
    activityId,
    analyticsId: openVisit(me, activityId),
    isComplete: isCompleted,
    isCompleted,
    cumulativeTimeSpent: Math.round(minutes * 100) / 100,
    usageAnalytics: usage,
  };
}

export const activityRoutes = [
  memberRoute('GET', '/main/api/activity/getDocumentActivityDetails/:activityId/:a/:b', ({ params }, me) => {
    const { activity } = findActivity(params.activityId, me);
    if (activity.activityType === ActivityType.INTERACTIVE) {
      return { ...visit(me, activity.activityId), ...packageRecord(activity) };
    }
    if (activity.activityType !== ActivityType.DOCUMENT) throw badRequest('This is not a document.');
    const { activityId, name, extension, pages } = activity;
    return {
      ...visit(me, activityId),
      activityName: name,
      extension,
      convertedPagesInfo: pages.map((_, index) => ({
        pageUrl: `{origin}/assets/pages/${activityId}-${index + 1}.svg`,
        pageSize: pageSizeOf(extension),
      })),
      originalUrl: `{origin}/assets/pages/${activityId}-1.svg`,
      isDownloadable: true,
      isEmbedded: false,
      isPublished: true,
      isPersonalized: false,
      isMandatory: true,
    };
  }),

  memberRoute('GET', '/main/api/activity/getActivityById/:activityId/:a', ({ params }, me) => {
    const { activity } = findActivity(params.activityId, me);
    const { activityId, activityType, name } = activity;
    const metaInformation =
      activityType === ActivityType.WEBLINK
        ? { url: `{origin}/web/articles/${activity.article}?reader={firstName}` }
        : activityType === ActivityType.YOUTUBE
          ? { videoId: activity.videoId }
          : activityType === ActivityType.THEMED_QUIZ
            ? { quizId: activity.quizId }
            : {};
    const visited = visit(me, activityId);
    return {
      ...visited,
      name,
      activityType,
      metaInformation: JSON.stringify(metaInformation),
      analyticsMetaData: visited.usageAnalytics.at(-1) ?? '{}',
    };
  }),

  memberRoute(
    'GET',
    '/main/api/activity/downloadActivity/:activityId/:dbPointer/:userId',
    ({ params }, me) => {
      if (Number(params.userId) !== me.userId) throw notAllowed();
      const { activity } = findActivity(params.activityId, me);
      if (activity.activityType === ActivityType.VIDEO) {
        return file('video/mp4', readFileSync(new URL('../data/media/turbine.mp4', import.meta.url)));
      }
      if (activity.activityType !== ActivityType.DOCUMENT) throw badRequest('This activity has no file.');
      return file('application/pdf', simplePdf(activity.pages));
    },
  ),

  memberRoute('POST', '/main/api/activity/updateAnalytics', ({ body, headers }, me) => {
    const opened = visits.now.get(Number(body.analyticsId));
    if (opened?.userId !== me.userId) throw notFound('This visit');
    const flag = decrypt(String(body.analyticsMeta ?? '')).split('+')[0];
    const sentFlag = Buffer.from(String(headers.authtoken ?? ''), 'base64').toString();
    if (flag !== sentFlag) throw badRequest('The usage record was changed on its way.');
    const progress = progressOf(me, opened.activityId);
    // Set here and not when the details are requested: a download requests them, too, for every language.
    progress.lastAccessedDate = new Date().toISOString();
    if (body.metaData) {
      opened.usageAt ??= progress.usage.length;
      progress.usage[opened.usageAt] = String(body.metaData);
    }
    if (body.closingActivity) {
      const minutes = Number(body.actualTimeSpent ?? 0) / MINUTE;
      progress.minutes += minutes;
      skillStateOf(me, findActivity(opened.activityId, me).module.skillId).minutes += minutes;
    }
    if ((flag === 'true' || hasPassedPackage(body.metaData)) && !progress.isCompleted) {
      progress.isCompleted = true;
      progress.completionDate = new Date().toISOString();
    }
    return { status: true };
  }),
];
