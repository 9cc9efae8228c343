import { type Account, accounts } from '../data/accounts.ts';
import type { Module } from '../data/module.ts';
import { skillById } from '../data/skills.ts';
import { learnerOf, mix, modulesOf, percentageOf } from '../learning.ts';
import { moduleRecord } from '../records.ts';
import { notFound } from '../router.ts';
import { seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';

const API = '/main/v1/api/creator-economy';

/** Who follows whom, as "follower/creator". */
const follows = seeded(() => new Set<string>());

const stories = [
  'I write down what I would have liked to know on my first day. My modules are short, because your coffee break is, too. If something in them is wrong or out of date, tell me: the best corrections come from people who were up there this morning.',
  'I collect other people’s mistakes, with their permission, so that you can make new ones.',
  '',
];

/** Everybody in the organisation who can sign in counts as the author of some of its modules. */
const creatorsOf = ({ dbPointer, userId }: Account) =>
  accounts.now.filter((one) => one.dbPointer === dbPointer && one.userId !== userId && one.password);

function modulesBy(creator: Account, me: Account): Module[] {
  const creators = creatorsOf(me);
  const place = creators.indexOf(creator);
  return modulesOf(me).filter(
    ({ moduleId, isClosed }) => !isClosed && moduleId % (creators.length + 1) === place,
  );
}

/** An invented rating from 3.5 to 4.5 stars; 0 for people without any. */
const ratingOf = (id: number) => (id % 4 === 3 ? 0 : 3.5 + (id % 4) / 2);

function creatorRecord(creator: Account, me: Account) {
  const { userId, firstName, lastName, jobTitle } = creator;
  const isFollowing = follows.now.has(`${me.userId}/${userId}`);
  return {
    userId,
    displayName: `${firstName} ${lastName}`,
    profileHeadline: jobTitle,
    profileImageUrl: `{origin}/assets/people/${userId}.svg`,
    profileDescription: stories[userId % stories.length],
    followersCount: mix(userId) + Number(isFollowing),
    modulesCount: modulesBy(creator, me).length,
    averageRating: ratingOf(userId),
    isFollowing,
  };
}

function findCreator(id: string, me: Account): Account {
  const found = creatorsOf(me).find(({ userId }) => userId === Number(id));
  if (!found) throw notFound('This creator');
  return found;
}

function page<Item>(items: Item[], query: URLSearchParams) {
  const offset = Number(query.get('offset') ?? 0);
  const end = offset + Number(query.get('fetchCount') ?? 10);
  return { data: items.slice(offset, end), isTruncated: items.length > end };
}

/** People who publish modules, and those who follow them. */
export const creatorRoutes = [
  memberRoute('GET', `${API}/creator-details`, ({ query }, me) => {
    const status = query.get('followingStatusFilter');
    const creators = creatorsOf(me).map((creator) => creatorRecord(creator, me));
    return page(
      creators.filter(({ isFollowing }) => !status || isFollowing === (status === '1')),
      query,
    );
  }),
  memberRoute('GET', `${API}/:userId/details`, ({ params, query }, me) => {
    const creator = findCreator(params.userId, me);
    const rows = modulesBy(creator, me).map((module) => ({
      moduleId: module.moduleId,
      moduleName: module.name,
      moduleImageUrl: moduleRecord(module, me).moduleImageUrl,
      averageRating: ratingOf(module.moduleId),
      status: percentageOf(module, me) === 100 ? 2 : Number(learnerOf(me).enrolments.has(module.moduleId)),
      skillName: skillById(module.skillId).name,
    }));
    return { creatorDetails: creatorRecord(creator, me), ...page(rows, query) };
  }),
  memberRoute('POST', `${API}/:userId/follow`, ({ params }, me) => {
    follows.now.add(`${me.userId}/${findCreator(params.userId, me).userId}`);
  }),
  memberRoute('DELETE', `${API}/:userId/follow`, ({ params }, me) => {
    follows.now.delete(`${me.userId}/${findCreator(params.userId, me).userId}`);
  }),
];
