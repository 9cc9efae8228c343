import { type Account, accountById } from '../data/accounts.ts';
import { moduleById } from '../data/catalogue.ts';
import { type Comment, DRAFT, type Post, posts, ShareType } from '../data/feed.ts';
import { organisations } from '../data/organisations.ts';
import { skillById } from '../data/skills.ts';
import { teamNamesOf, teams } from '../data/teams.ts';
import { learnerOf, skillsOf } from '../learning.ts';
import { canSee, isColleague } from '../postAccess.ts';
import { programIdOf } from '../records.ts';
import { badRequest, notAllowed, notFound, Refusal } from '../router.ts';
import { newId } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { userRecord } from '../signInAnswer.ts';

export const API = '/main/api/buzz';

/** What learners may do in the feed: write posts, for everybody in their program, and answer. */
export const userSkillRoleInfo = {
  permissions: [
    { permissionId: 22, permissionMetaData: JSON.stringify({ postAt: 1 }) },
    { permissionId: 24, permissionMetaData: '' },
  ],
};

export function findPost(buzzPostId: unknown, me: Account): Post {
  const post = posts.now.find((one) => one.buzzPostId === Number(buzzPostId));
  if (!post || !canSee(post, me)) throw notFound('This post');
  return post;
}

export function findComment(commentId: unknown, me: Account): { post: Post; comment: Comment } {
  for (const post of posts.now) {
    const comment = post.comments.find((one) => one.commentId === Number(commentId));
    if (comment && canSee(post, me)) return { post, comment };
  }
  throw notFound('This comment');
}

/** Only authors change and delete what they wrote. */
export function checkAuthor({ userId }: Post | Comment, me: Account) {
  if (userId !== me.userId) throw notAllowed();
}

function authorOf(userId: number) {
  const person = accountById(userId)!;
  const { userName, firstName, lastName, jobTitle } = person;
  return { userName, name: `${firstName} ${lastName}`, picture: userRecord(person).userImage, jobTitle };
}

function contextNameOf({ buzzPostShareType, buzzPostContextId = 0 }: Post, me: Account): string {
  switch (buzzPostShareType) {
    case ShareType.ALL:
      return organisations.find(({ dbPointer }) => dbPointer === me.dbPointer)?.name ?? '';
    case ShareType.SKILL:
      return skillsOf(me).find(({ skillId }) => skillId === buzzPostContextId)?.name ?? '';
    case ShareType.TEAM:
      return teams.now.find(({ teamId }) => teamId === buzzPostContextId)?.teamName ?? '';
    case ShareType.MODULE:
      return moduleById(buzzPostContextId)?.name ?? '';
    case ShareType.PROGRAM:
    case ShareType.AUDIENCE:
      return skillsOf(me).find((skill) => programIdOf(skill) === buzzPostContextId)?.program ?? '';
    default:
      return '';
  }
}

const DAY = 86_400_000;
const ageOf = ({ createdOn }: { createdOn: string }) => Date.now() - Date.parse(createdOn);

/** A post as `me` gets it. */
export function postRecord(post: Post, me: Account) {
  const { userId, comments, buzzType: _, readerIds = [], ...rest } = post;
  const author = authorOf(userId);
  const module = post.buzzPostShareType === ShareType.MODULE && moduleById(post.buzzPostContextId ?? 0);
  return {
    attachments: [],
    ...rest,
    contextName: contextNameOf(post, me),
    contextImage: module ? `{origin}/assets/covers/${module.motif}-${module.moduleId}.svg` : '',
    createdBy: userId,
    authorName: author.name,
    authorProfileImage: author.picture,
    businessRoleName: author.jobTitle,
    isUnRead: userId !== me.userId && ageOf(post) < DAY && !readerIds.includes(me.userId),
    textReplyCount: comments.filter(({ audioComment }) => !audioComment).length,
    audioReplyCount: comments.filter(({ audioComment }) => audioComment).length,
    viewCount: (post.viewCount ?? 0) + readerIds.length,
  };
}

export function commentRecord(comment: Comment, { comments }: Post) {
  const author = authorOf(comment.userId);
  return {
    ...comment,
    authorId: comment.userId,
    commentedUserName: author.name,
    commentedUserImage: author.picture,
    updatedOn: comment.updatedOn ?? comment.createdOn,
    replyCount: comments.filter(({ replyToCommentId }) => replyToCommentId === comment.commentId).length,
  };
}

const periods: Record<number, (age: number) => boolean> = {
  1: (age) => age >= DAY && age < 2 * DAY,
  2: (age) => age < DAY,
  4: (age) => age < 7 * DAY,
  5: (age) => age < 30 * DAY,
  6: (age) => age < 90 * DAY,
};

const relevance: Record<number, (post: Post, me: Account) => boolean> = {
  1: ({ userId }, me) => userId === me.userId,
  2: ({ userId }, me) => userId !== me.userId,
  3: ({ comments }, me) => comments.some(({ userId }) => userId === me.userId),
};

const postedOn = ({ createdOn }: Post) => Date.parse(createdOn);
const updatedOn = (post: Post) =>
  Math.max(postedOn(post), ...post.comments.map(({ createdOn }) => Date.parse(createdOn)));

/** Ways to sort posts: the odd number sorts from most to least, the even one before it from least to most. */
const sorts: Record<number, (post: Post) => number> = {
  3: updatedOn,
  5: postedOn,
  7: ({ viewCount = 0, readerIds = [] }) => viewCount + readerIds.length,
  9: ({ comments }) => comments.length,
};

function sorted(list: Post[], sortType = 5): Post[] {
  const rank = sorts[sortType + 1 - (sortType % 2)] ?? postedOn;
  const direction = sortType % 2 ? -1 : 1;
  return list.toSorted((first, second) => direction * (rank(first) - rank(second)));
}

function isAskedFor(post: Post, body: any, me: Account): boolean {
  const { shareType = 0, contextId = 0, contextIds = [], dateFilterType, relevanceFilters = [] } = body;
  const contexts: unknown[] = contextIds.length ? contextIds : [contextId].filter(Boolean);
  // Without a context, every post fits: the app asks for the feed of the whole program.
  const isInContext =
    contexts.length === 0 ||
    (contexts.includes(post.buzzPostContextId) && post.buzzPostShareType === shareType);
  return (
    isInContext &&
    (!dateFilterType || Boolean(periods[dateFilterType]?.(ageOf(post)))) &&
    (!relevanceFilters.length || relevanceFilters.some((id: number) => relevance[id]?.(post, me)))
  );
}

export function textOf(text: unknown): string {
  const trimmed = String(text ?? '').trim();
  if (trimmed.length > 3000) throw badRequest('This comment is too long.');
  return trimmed;
}

export const feedRoutes = [
  memberRoute('POST', `${API}/getBuzzPosts`, ({ body }, me) => {
    const { skipCount = 0, takeCount } = body;
    if (!(takeCount > 0)) throw badRequest('Say how many posts you want.');
    const shown = posts.now.filter(
      (post) =>
        post.buzzType === body.buzzType &&
        (post.status !== DRAFT || body.isDraftIncluded) &&
        canSee(post, me) &&
        isAskedFor(post, body, me),
    );
    const page = sorted(shown, body.sortType).slice(skipCount, skipCount + takeCount);
    return { buzzPosts: page.map((post) => postRecord(post, me)), userSkillRoleInfo };
  }),
  memberRoute('GET', `${API}/getBuzzPostDetails/:id/:programId/:userContext/:contextId`, ({ params }, me) => {
    const post = posts.now.find(({ buzzPostId }) => buzzPostId === Number(params.id));
    if (!post || !isColleague(post, me)) throw new Refusal(404, '1', 'This post is gone.');
    if (!canSee(post, me)) throw new Refusal(403, '2', 'This post is for others.');
    post.readerIds = [...new Set([...(post.readerIds ?? []), me.userId])];
    return { buzzPost: postRecord(post, me), userSkillRoleInfo };
  }),
  memberRoute('GET', `${API}/getBuzzPostTypes`, () =>
    ['Posts', 'Ideas', 'Articles'].map((typeName, index) => ({
      buzzPostTypeId: index + 1,
      typeName,
      typeMeta: '{}',
    })),
  ),
  memberRoute('GET', `${API}/getUserSkillInfo`, () => ({ userSkillRoleInfo })),
  memberRoute('POST', `${API}/getApplicableFiltersForBuzz`, (_, me) => ({
    skills: [...learnerOf(me).skills.keys()].map((skillId) => ({
      skillId,
      skillName: skillById(skillId).name,
    })),
    teams: teamNamesOf(me),
    dateFilters: [2, 1, 4, 5, 6].map((filterValueId) => ({ filterValueId })),
    relevanceFilters: [{ filterValueId: 1 }, { filterValueId: 2 }, { filterValueId: 3 }],
  })),
  memberRoute('GET', `${API}/getSharableLinkForBuzz/:id`, ({ params }, me) => {
    const { buzzPostId } = findPost(params.id, me);
    return `{origin}/web/l/programs/0/buzz/${buzzPostId}/`;
  }),

  memberRoute('GET', `${API}/getBuzzPostComments/:id/:isWhole`, ({ params }, me) => {
    const post = findPost(params.id, me);
    const own = post.comments.filter(({ replyToCommentId }) => replyToCommentId === 0);
    return { buzzPostComments: own.map((one) => commentRecord(one, post)), buzzPostViewId: newId() };
  }),
  memberRoute('GET', `${API}/getCommentReplies/:id`, ({ params }, me) => {
    const { post, comment } = findComment(params.id, me);
    return post.comments
      .filter(({ replyToCommentId }) => replyToCommentId === comment.commentId)
      .map((one) => commentRecord(one, post));
  }),

  memberRoute('GET', '/main/api/team/getMyTeamNames', (_, me) => teamNamesOf(me)),
];
