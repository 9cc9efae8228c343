// @vitest-environment node
import { expect, it } from 'vitest';
import { accountById } from './data/accounts.ts';
import { posts } from './data/feed.ts';
import { EventType } from './data/notifications.ts';
import { firstNotices } from './notices.ts';
import { canSee } from './postAccess.ts';

it('tells people only what others do, and leads them only to posts that they may see', () => {
  const aboutPosts: number[] = [EventType.BUZZ_POST_CREATED, EventType.BUZZ_POST_COMMENT_RECEIVED];
  const wrong = [...firstNotices()].flatMap(([userId, notices]) => {
    const me = accountById(userId)!;
    return notices.filter(({ eventType, entityId, notificationText }) => {
      const post = aboutPosts.includes(eventType) && posts.now.find((one) => one.buzzPostId === entityId);
      return (
        notificationText.includes(`<b>${me.firstName} ${me.lastName}</b>`) || (post && !canSee(post, me))
      );
    });
  });
  expect(wrong).toEqual([]);
});
