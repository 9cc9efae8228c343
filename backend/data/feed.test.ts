// @vitest-environment node
import { expect, it } from 'vitest';
import { canSee } from '../postAccess.ts';
import { findAccount } from './accounts.ts';
import { posts } from './feed.ts';
import { places, things } from './feedTexts.ts';

const changing = new RegExp([...places, ...things].join('|'), 'g');

it.each(['mila', 'jonas', 'sofia'])('shows %s twenty posts before a text comes again', (userName) => {
  const me = findAccount(userName)!;
  const texts = posts.now
    .filter((post) => post.buzzType === 1 && canSee(post, me))
    .sort((first, second) => second.createdOn.localeCompare(first.createdOn))
    .slice(0, 20)
    .map(({ buzzPostContent }) => buzzPostContent.replaceAll(changing, '').replace(/\d+$/, ''));
  expect(texts).toEqual([...new Set(texts)]);
});

it('counts those who comment on a post among its viewers', () => {
  expect(posts.now.filter(({ viewCount = 0, comments }) => viewCount < comments.length)).toEqual([]);
});
