import { expect, it, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { getUniqueNotificationId } from './getUniqueNotificationId';
import { NotificationEntity } from './NotificationEntity';

const server = fakeServer({ notificationsMicroServiceAPIUrl: 'https://n.test/' });

it.each([
  ['7', 200, [[{ notificationsCount: 7 }]]],
  ['0', 200, [[{ notificationsCount: 0 }]]],
  ['', 200, []],
  ['7', 500, []],
])('passes the reply %j with status %i on as %j', async (body, status, calls) => {
  server.answer('currentuser/notifications/count', new Response(body, { status }));
  const callback = vi.fn();
  await NotificationEntity.fetchNotificationCountAndUpdate({ callback });
  expect(callback.mock.calls).toEqual(calls);
  expect(server.sent).toMatchObject([{ url: 'https://n.test/currentuser/notifications/count' }]);
});

it('reads event types and details from text', () => {
  const { eventType, eventData, isRead } = new NotificationEntity({
    eventType: '9',
    eventData: '{"score":3}',
  });
  expect([eventType, eventData, isRead]).toEqual([9, { score: 3 }, false]);
});

const { CHAT, BUZZ_POST_COMMENT_RECEIVED, OJT_COMPLETE } = NotificationEntity.EventTypes;
it.each([
  [String(CHAT), /^KorvalChatMessage42$/],
  [BUZZ_POST_COMMENT_RECEIVED, /^KorvalBUZZ42$/],
  [OJT_COMPLETE, /^KorvalNotification\d{13}$/],
])('gives notifications of event type %s the id %s', (eventType, id) => {
  expect(getUniqueNotificationId({ uniqueId: 42, eventType })).toMatch(id);
});
