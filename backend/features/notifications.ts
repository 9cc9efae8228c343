import type { Account } from '../data/accounts.ts';
import { createNotifications } from '../data/notifications.ts';
import { seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { sendMessage } from './mailbox.ts';

const notifications = seeded(createNotifications);

const listOf = ({ userId }: Account) => notifications.now.get(userId) ?? [];

const CODE = '2468';
const sentCodes = seeded(() => new Map<number, string>());

/** The notification service, and the two lists that schools still read from the main API. */
export const notificationRoutes = [
  memberRoute('GET', '/svc/notification/currentuser/notifications', ({ query }, me) => {
    const from = Number(query.get('continuationToken') || 0);
    const to = from + (Number(query.get('takeCount')) || 10);
    const all = listOf(me);
    return { notifications: all.slice(from, to), token: to < all.length ? String(to) : null };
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

  // Codes that prove a mobile number.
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
