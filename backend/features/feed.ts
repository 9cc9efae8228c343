import { File } from 'node:buffer';
import { type Account, accountById } from '../data/accounts.ts';
import { type Comment, newComment, type Post, posts, teams } from '../data/feed.ts';
import { skillById } from '../data/skills.ts';
import { learnerOf } from '../learning.ts';
import { badRequest, type Call, notAllowed, notFound } from '../router.ts';
import { newId } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { userRecord } from '../signInAnswer.ts';
import { readForm, uploadedFile } from './uploads.ts';

const API = '/main/api/buzz';
const DRAFT = 1;

/** What learners may do in the feed: write posts, for everybody in their program, and answer. */
const userSkillRoleInfo = {
  permissions: [
    { permissionId: 22, permissionMetaData: JSON.stringify({ postAt: 1 }) },
    { permissionId: 24, permissionMetaData: '' },
  ],
};

const canSee = ({ userId, status }: Post, me: Account) => status !== DRAFT || userId === me.userId;

function findPost(buzzPostId: unknown, me: Account): Post {
  const post = posts.now.find((one) => one.buzzPostId === Number(buzzPostId));
  if (me.dbPointer !== 'Nordwind' || !post || !canSee(post, me)) throw notFound('This post');
  return post;
}

function findComment(commentId: unknown, me: Account): { post: Post; comment: Comment } {
  for (const post of posts.now) {
    const comment = post.comments.find((one) => one.commentId === Number(commentId));
    if (comment && canSee(post, me)) return { post, comment };
  }
  throw notFound('This comment');
}

/** Only authors change and delete what they wrote. */
function checkAuthor({ userId }: Post | Comment, me: Account) {
  if (userId !== me.userId) throw notAllowed();
}

function authorOf(userId: number) {
  const person = accountById(userId)!;
  const { userName, firstName, lastName, jobTitle } = person;
  return { userName, name: `${firstName} ${lastName}`, picture: userRecord(person).userImage, jobTitle };
}

function postRecord({ userId, comments, buzzType: _, ...post }: Post) {
  const author = authorOf(userId);
  return {
    ...post,
    createdBy: author.userName,
    authorName: author.name,
    authorProfileImage: author.picture,
    businessRoleName: author.jobTitle,
    textReplyCount: comments.length,
    viewCount: 14 + (post.buzzPostId % 9),
    attachments: [],
  };
}

function commentRecord(comment: Comment, { comments }: Post) {
  const author = authorOf(comment.userId);
  return {
    ...comment,
    commentedBy: author.userName,
    commentedUserName: author.name,
    commentedUserImage: author.picture,
    repliesCount: comments.filter(({ replyToCommentId }) => replyToCommentId === comment.commentId).length,
  };
}

function textOf(text: unknown): string {
  const trimmed = String(text ?? '').trim();
  if (trimmed.length > 3000) throw badRequest('This comment is too long.');
  return trimmed;
}

function saveComment({ body }: Call, me: Account) {
  const post = findPost(body.buzzPostId, me);
  const text = textOf(body.textComment);
  if (!text) throw badRequest('Write something first.');
  const comment = newComment(me.userId, text, { replyToCommentId: Number(body.replyToCommentId) || 0 });
  post.comments.push(comment);
  return commentRecord(comment, post);
}

/** The text comes in a header, the files in a form. */
async function uploadComment(call: Call, me: Account) {
  const { headers, query } = call;
  const post = findPost(headers.buzzpostid, me);
  const form = await readForm(call);
  const commentAttachments: Comment['commentAttachments'] = [];
  for (let part = form.get('fileStream0[file]'); part instanceof File; ) {
    commentAttachments.push({ attachmentId: newId(), fileName: part.name, size: part.size });
    part = form.get(`fileStream${commentAttachments.length}[file]`);
  }
  const text = textOf(decodeURIComponent(String(headers.txtcomment ?? '')));
  const editedId = query.get('commentId');
  let comment: Comment;
  if (editedId) {
    comment = findComment(editedId, me).comment;
    checkAuthor(comment, me);
    comment.textComment = text;
    comment.commentAttachments.push(...commentAttachments);
  } else {
    comment = newComment(me.userId, text, { commentAttachments });
    post.comments.push(comment);
  }
  return { message: JSON.stringify(commentRecord(comment, post)) };
}

/** The social feed. */
export const feedRoutes = [
  memberRoute('POST', `${API}/getBuzzPosts`, ({ body }, me) => {
    const { skipCount = 0, takeCount } = body;
    if (!(takeCount > 0)) throw badRequest('Say how many posts you want.');
    const own = me.dbPointer === 'Nordwind' ? posts.now : [];
    const shown = own.filter(
      (post) =>
        post.buzzType === body.buzzType &&
        (post.status !== DRAFT || body.isDraftIncluded) &&
        canSee(post, me),
    );
    return { buzzPosts: shown.slice(skipCount, skipCount + takeCount).map(postRecord), userSkillRoleInfo };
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
    teams: teamsOf(me),
    dateFilters: [{ filterValueId: 1 }, { filterValueId: 2 }],
    relevanceFilters: [{ filterValueId: 1 }, { filterValueId: 2 }, { filterValueId: 3 }],
  })),
  memberRoute('GET', `${API}/getSharableLinkForBuzz/:id`, ({ params }, me) => {
    const { buzzPostId } = findPost(params.id, me);
    return `{origin}/web/l/programs/0/buzz/${buzzPostId}/`;
  }),
  memberRoute('POST', `${API}/createBuzzPost`, ({ body }, me) => {
    if (body.status !== DRAFT) throw badRequest('Posts begin as drafts.');
    const post: Post = {
      buzzPostId: newId(),
      buzzType: 1,
      userId: me.userId,
      status: DRAFT,
      buzzPostShareType: Number(body.buzzPostShareType),
      buzzPostContent: String(body.buzzPostContent ?? ''),
      buzzPostMetaData: String(body.buzzPostMetaData ?? ''),
      createdOn: new Date().toISOString(),
      comments: [],
    };
    posts.now.unshift(post);
    return postRecord(post);
  }),
  memberRoute('GET', `${API}/deleteBuzzPost/:id`, ({ params }, me) => {
    const post = findPost(params.id, me);
    checkAuthor(post, me);
    posts.now.splice(posts.now.indexOf(post), 1);
    return true;
  }),
  memberRoute('GET', `${API}/deleteBuzzPostAttachment/:id`, ({ params }, me) => {
    const attachment = uploadedFile(params.id);
    if (!attachment) throw notFound('This attachment');
    if (attachment.owner !== me.userId) throw notAllowed();
    return true;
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
  memberRoute('POST', `${API}/saveBuzzPostComment`, saveComment),
  memberRoute('POST', `${API}/updateBuzzComment`, ({ body }, me) => {
    const { post, comment } = findComment(body.commentId, me);
    checkAuthor(comment, me);
    const gone: unknown[] = Array.isArray(body.deletedAttachmentIds) ? body.deletedAttachmentIds : [];
    comment.textComment = textOf(body.textComment);
    comment.commentAttachments = comment.commentAttachments.filter(
      ({ attachmentId }) => !gone.includes(attachmentId),
    );
    return commentRecord(comment, post);
  }),
  memberRoute('POST', `${API}/uploadComents`, uploadComment),
  memberRoute('GET', `${API}/deleteBuzzComment`, ({ query }, me) => {
    const { post, comment } = findComment(query.get('commentId'), me);
    checkAuthor(comment, me);
    post.comments = post.comments.filter(
      ({ commentId, replyToCommentId }) => ![commentId, replyToCommentId].includes(comment.commentId),
    );
    return true;
  }),

  memberRoute('GET', '/main/api/team/getMyTeamNames', (_, me) => teamsOf(me)),
];

function teamsOf({ userId }: Account) {
  return teams
    .filter(({ memberIds }) => memberIds.includes(userId))
    .map(({ teamId, teamName }) => ({ teamId, teamName }));
}
