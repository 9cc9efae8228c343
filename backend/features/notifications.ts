import type { Account } from '../data/accounts.ts';
import { type Draft, newNotification } from '../data/notifications.ts';
import { firstNotices } from '../notices.ts';
import { file, route } from '../router.ts';
import { seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { sendMessage } from './mailbox.ts';

const notifications = seeded(firstNotices);

const listOf = ({ userId }: Account) => notifications.now.get(userId) ?? [];

/** Sends somebody a notification about something that has just happened. */
export function notify(person: Account, draft: Draft): void {
  const notification = newNotification(draft, person.userId, new Date().toISOString());
  notifications.now.set(person.userId, [notification, ...listOf(person)]);
}

/** Removes notifications about something that are no longer true. */
export function withdrawNotices(person: Account, eventType: number, entityId: number): void {
  const left = listOf(person).filter((one) => one.eventType !== eventType || one.entityId !== entityId);
  notifications.now.set(person.userId, left);
}

const PIXEL = Buffer.from('R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7', 'base64');

const CODE = '2468';
const sentCodes = seeded(() => new Map<number, string>());

/** The notification service, and the older routes that the app's edition for schools still uses. */
export const notificationRoutes = [
  // The token is the time of the last notification sent: a counted offset would skip some after deletions.
  memberRoute('GET', '/svc/notification/currentuser/notifications', ({ query }, me) => {
    const token = query.get('continuationToken');
    const rest = listOf(me).filter(({ updatedOn }) => !token || updatedOn < token);
    const page = rest.slice(0, Number(query.get('takeCount')) || 10);
    return { notifications: page, token: page.length < rest.length ? page.at(-1)?.updatedOn : null };
  }),

  memberRoute(
    'GET',
    '/svc/notification/currentuser/notifications/count',
    (_, me) => listOf(me).filter(({ isRead }) => !isRead).length,
  ),

  memberRoute('GET', '/main/api/user/getNotifications/:skip/:take', ({ params }, me) =>
    listOf(me).slice(Number(params.skip), Number(params.skip) + Number(params.take)),
  ),

  memberRoute('POST', '/main/api/user/deleteNotification/:id', ({ params }, me) => {
    notifications.now.set(
      me.userId,
      listOf(me).filter(({ notificationId }) => notificationId !== params.id),
    );
    return true;
  }),

  memberRoute('GET', '/main/api/user/deleteNotifications', (_, me) => {
    notifications.now.set(me.userId, []);
    return { status: true };
  }),

  // The app requests this picture to count views and clicks of nudges, with or without a session.
  route('GET', '/svc/adoption/pixel.gif', () => file('image/gif', PIXEL)),

  // Codes sent by text message, with which people confirm their mobile number.
  memberRoute('POST', '/svc/notification/sms/:number/otp-for-two-factor-auth', ({ params }, me) => {
    if (!/^\d{12}$/.test(params.number))
      return { type: 'error', message: 'This number cannot get a message.' };
    sentCodes.now.set(me.userId, CODE);
    sendMessage(me, `+${params.number}: your code is ${CODE}.`);
    return { type: 'success' };
  }),

  memberRoute('GET', '/svc/notification/sms/otp-for-two-factor-auth/:code/verify', ({ params }, me) => {
    if (sentCodes.now.get(me.userId) !== params.code)
      return { type: 'error', message: 'This code is not right.' };
    sentCodes.now.delete(me.userId);
    return { type: 'success' };
  }),
];
