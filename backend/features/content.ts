import { type Account, accounts } from '../data/accounts.ts';
import type { ContentItem } from '../data/contentItems.ts';
import { itemsOf, learnerOf } from '../learning.ts';
import { itemRecord } from '../records.ts';
import { badRequest, html, notFound, Reply, route } from '../router.ts';
import { newId, seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { contentPage } from '../web/contentPage.ts';

const API = '/main/api/artifacts';

interface Review {
  userId: number;
  rating: number;
  comments: string;
  reviewedOn: string;
}

/** Seconds that somebody has spent on a content item: `earlier`, before the server started, and by visit. */
interface Usage {
  earlier: number;
  visits: Map<number, number>;
  position?: number;
}

const usages = seeded(() => new Map<string, Usage>());
const reviews = seeded(() => new Map<string, Review[]>());

/** What people write, by the stars that they give. */
const comments: Record<number, string[]> = {
  5: [
    'Short, clear, and I tried it the same day.',
    'We talked about this at lunch. Now half the crew has seen it.',
    '',
  ],
  4: [
    'Good, but I would have liked a second example. What about small teams, where one person does everything and nobody is there to check? That is how we work most nights.',
    'Worth the time. I only missed a picture or two.',
  ],
  3: ['A fair start. Most of it I knew already.', ''],
  2: ['Nicely told, but I still don’t know what to do differently tomorrow.'],
};
const HOUR = 3_600_000;

function findItem(id: unknown, me: Account): ContentItem {
  const found = itemsOf(me).find((item) => item.id === id);
  if (!found) throw notFound('This item');
  return found;
}

/** Invented reviews by colleagues. On average they give as many stars as the item's own rating. */
function firstReviews({ id, rating }: ContentItem, { dbPointer, userId }: Account): Review[] {
  if (rating <= 0) return [];
  const colleagues = accounts.now.filter((one) => one.dbPointer === dbPointer && one.userId !== userId);
  // Nobody can give more than five stars.
  const apart = rating < 5 ? 1 : 0;
  const stars =
    rating % 1 ? [Math.ceil(rating), Math.floor(rating)] : [rating, rating + apart, rating - apart];
  const number = Number(id.slice(1));
  // Neighbouring items have different reviewers.
  const first = number % 7;
  return colleagues.slice(first, first + stars.length).map((colleague, index) => ({
    userId: colleague.userId,
    rating: stars[index],
    comments: comments[stars[index]][(number + index) % comments[stars[index]].length],
    reviewedOn: new Date(Date.now() - (index * 53 + number * 7) * HOUR).toISOString(),
  }));
}

function reviewsOf(item: ContentItem, me: Account): Review[] {
  const key = `${me.dbPointer}/${item.id}`;
  const held = reviews.now.get(key) ?? firstReviews(item, me);
  reviews.now.set(key, held);
  return held;
}

function reviewRecord(review: Review) {
  const { userName, firstName, lastName } = accounts.now.find(({ userId }) => userId === review.userId)!;
  return {
    ...review,
    userName,
    userDisplayName: `${firstName} ${lastName}`,
    profilePic: `{origin}/assets/people/${review.userId}.svg`,
  };
}

function usageOf(item: ContentItem, me: Account): Usage {
  const key = `${me.userId}/${item.id}`;
  const earlier = Math.round((item.seconds * (learnerOf(me).items.get(item.id) ?? 0)) / 100);
  const usage = usages.now.get(key) ?? { earlier, visits: new Map() };
  usages.now.set(key, usage);
  return usage;
}

const timeOf = ({ earlier, visits }: Usage) =>
  [...visits.values()].reduce((sum, time) => sum + time, earlier);

/** Content items: their text, the time that people spend on them, and their reviews. */
export const contentRoutes = [
  memberRoute('GET', `${API}/getSharableLinkForArtifact`, ({ query }, me) => {
    const { id } = findItem(query.get('artifactId'), me);
    const token = encodeURIComponent(btoa(encodeURIComponent(JSON.stringify({ moduleId: id }))));
    return `{origin}/web/l/artifact/${token}/`;
  }),

  memberRoute('POST', `${API}/addreviews`, ({ body }, me) => {
    const item = findItem(body.artifactId, me);
    const { rating, comments: text = '' } = body;
    const held = reviewsOf(item, me);
    if (![1, 2, 3, 4, 5].includes(rating)) throw badRequest('A rating has 1 to 5 stars.');
    if (held.some(({ userId }) => userId === me.userId)) throw badRequest('You have rated this already.');
    held.unshift({
      userId: me.userId,
      rating,
      comments: String(text).slice(0, 3000),
      reviewedOn: new Date().toISOString(),
    });
    learnerOf(me).items.set(item.id, 100);
    return { isAdded: true };
  }),

  memberRoute('GET', `${API}/:id`, ({ params }, me) => {
    const item = findItem(params.id, me);
    const usage = usageOf(item, me);
    const { items } = learnerOf(me);
    if (!items.has(item.id)) items.set(item.id, 0);
    const record = itemRecord(item, me);
    const { position = record.lastPlayedDuration } = usage;
    return {
      ...record,
      timeSpent: timeOf(usage),
      lastPlayedDuration: position < item.seconds - 1 ? position : 0,
    };
  }),

  memberRoute('GET', `${API}/:id/track`, ({ params, query }, me) => {
    const item = findItem(params.id, me);
    const usage = usageOf(item, me);
    const timeSpent = Number(query.get('timeSpent'));
    if (!(timeSpent > 0)) throw badRequest('The time is missing.');
    const analyticsId = Number(query.get('analyticsId')) || newId();
    usage.visits.set(analyticsId, timeSpent);
    usage.position = Number(query.get('lastPlayedDuration'));
    const { items } = learnerOf(me);
    const share = Math.min(100, Math.round((timeOf(usage) / item.seconds) * 100));
    items.set(item.id, Math.max(items.get(item.id) ?? 0, share));
    return { analyticsId, isComplete: items.get(item.id) === 100 };
  }),

  memberRoute('GET', `${API}/:id/reviews`, ({ params, query }, me) => {
    const held = reviewsOf(findItem(params.id, me), me);
    const skip = Number(query.get('skip') ?? 0);
    const sum = held.reduce((stars, { rating }) => stars + rating, 0);
    return {
      results: held.slice(skip, skip + Number(query.get('limit') ?? 10)).map(reviewRecord),
      totalCount: held.length,
      averageOfRating: held.length ? Math.round((sum / held.length) * 10) / 10 : 0,
    };
  }),

  memberRoute('GET', `${API}/:id/similar`, ({ params, query }, me) => {
    const item = findItem(params.id, me);
    const isSimilar = ({ id, type, skillIds }: ContentItem) =>
      id !== item.id && (type === item.type || skillIds.some((skillId) => item.skillIds.includes(skillId)));
    const similar = itemsOf(me).filter(isSimilar).slice(0, 7);
    const skip = Number(query.get('skip') ?? 0);
    return {
      results: similar.slice(skip, skip + Number(query.get('limit') ?? 3)).map((one) => itemRecord(one, me)),
      count: similar.length,
    };
  }),

  route('GET', '/assets/vantemorassetspublic/ArtifactAssets/index.html', () => html(contentPage)),
  // The app requests this script only to find out whether YouTube can be reached.
  route('GET', '/web/youtube/iframe_api', () => new Reply(200, 'text/javascript', '')),
];
