import { AppHelper } from '../../core/AppHelper';
import { getJson } from '../../core/requests/request';
import { isRefusedReply } from '../../core/requests/throwIfRefused';
import { NotificationEntity, type NotificationRecord } from '../../models/NotificationEntity';
import type { Page, PageRequest } from '../../ui/lists/usePagedList';

const PAGE_SIZE = 10;

interface NotificationPage {
  notifications?: NotificationRecord[] | null;
  /** Asks for the next page; empty after the last one. */
  token?: string | null;
}

const toEntities = (records: NotificationRecord[] | null | undefined) =>
  (records ?? []).map((record) => new NotificationEntity(record));

async function loadNotificationForK12Segment(skipCount: number): Promise<Page<NotificationEntity>> {
  const serviceUrl = AppHelper.getApiUrl(`api/user/getNotifications/${skipCount}/${PAGE_SIZE}`);
  const items = toEntities(await getJson(serviceUrl));
  return { items, hasMore: items.length >= PAGE_SIZE };
}

async function loadNotificationForCorporateSegment(
  continuationToken: string,
): Promise<Page<NotificationEntity>> {
  const path = `currentuser/notifications?takeCount=${PAGE_SIZE}&continuationToken=${encodeURIComponent(continuationToken)}`;
  const serviceUrl = AppHelper.getMicroServiceUrl(AppHelper.MicroServiceTypes.NOTIFICATION, path);
  const reply = await getJson<NotificationPage | null>(serviceUrl);
  const items = toEntities(reply?.notifications);
  return { items, cursor: reply?.token, hasMore: items.length > 0 && Boolean(reply?.token) };
}

export const loadNotifications = ({ offset, cursor }: PageRequest) =>
  AppHelper.getAppUser().isK12Segment()
    ? loadNotificationForK12Segment(offset)
    : loadNotificationForCorporateSegment(cursor ?? '');

export const getNotificationDeletionStatus = (reply: unknown): boolean => !isRefusedReply(reply);

/** Resolves false when the server has not deleted the notifications. */
export async function clearNotifications(): Promise<boolean> {
  const serviceUrl = AppHelper.getApiUrl('api/user/deleteNotifications');
  return getNotificationDeletionStatus(await getJson(serviceUrl));
}
