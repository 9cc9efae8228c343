import { File } from 'node:buffer';
import { type Account, accounts } from '../data/accounts.ts';
import { type Comment, DRAFT, newComment, type Post, posts, ShareType } from '../data/feed.ts';
import { EventType } from '../data/notifications.ts';
import { postPublished } from '../notices.ts';
import { canSee, isMember } from '../postAccess.ts';
import { badRequest, type Call, notAllowed, notFound } from '../router.ts';
import { newId, seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import {
  API,
  checkAuthor,
  commentRecord,
  findComment,
  findPost,
  postRecord,
  textOf,
  userSkillRoleInfo,
} from './feed.ts';
import { notify, withdrawNotices } from './notifications.ts';
import { keepFile, readForm, uploadedFile } from './uploads.ts';

const PUBLISHED = 2;

/** Posts that have an id, because an editor is open, but aren't saved yet: nobody sees them. */
const reserved = seeded(() => new Map<number, Post>());

const newPost = (userId: number, more: Partial<Post>): Post => ({
  buzzPostId: newId(),
  buzzType: 1,
  userId,
  status: DRAFT,
  buzzPostShareType: ShareType.PROGRAM,
  buzzPostContent: '',
  buzzPostMetaData: '',
  createdOn: new Date().toISOString(),
  comments: [],
  ...more,
});

function ownPost(id: unknown, me: Account): Post {
  const post = reserved.now.get(Number(id)) ?? findPost(id, me);
  checkAuthor(post, me);
  return post;
}

function ownFile(id: unknown, me: Account) {
  const file = uploadedFile(id);
  if (!file) throw notFound('This attachment');
  if (file.owner !== me.userId) throw notAllowed();
  return file;
}

function attachmentRecord(id: unknown, me: Account) {
  const { address } = ownFile(id, me);
  const fileExtension = address.slice(address.lastIndexOf('.') + 1);
  return {
    attachmentId: Number(id),
    fileUrl: address,
    fileExtension,
    isDownloadable: true,
    convertedPagesInfo: [{ pageUrl: address }],
  };
}

function checkAudience({ buzzPostShareType, buzzPostContextId, audiences = [] }: Partial<Post>, me: Account) {
  const { ALL, AUDIENCE, PEOPLE, TEAM } = ShareType;
  const isForPeople = buzzPostShareType === AUDIENCE || buzzPostShareType === PEOPLE;
  if (isForPeople && audiences.length === 0) throw badRequest('Say who this post is for.');
  if (!isForPeople && buzzPostShareType !== ALL && !buzzPostContextId) {
    throw badRequest('Say where this post belongs.');
  }
  if (buzzPostShareType === TEAM && !isMember(buzzPostContextId, me)) throw notAllowed();
}

function notifyReaders(post: Post, me: Account) {
  for (const person of accounts.now)
    if (person !== me && canSee(post, person)) notify(person, postPublished(post));
}

function savePost({ body }: Call, me: Account) {
  const post = ownPost(body.buzzPostId, me);
  const { status, attachments = [] } = body;
  if (status !== DRAFT && status !== PUBLISHED) throw badRequest('Is it a draft or a post?');
  const changes: Partial<Post> = {
    buzzPostContent: textOf(body.buzzPostContent),
    buzzPostShareType: Number(body.buzzPostShareType),
    buzzPostContextId: Number(body.buzzPostContextId) || 0,
    audiences: Array.isArray(body.audiences) ? body.audiences : [],
    buzzPostMetaData: String(body.buzzPostMetaData ?? ''),
    attachments: attachments.map(({ attachmentId }: { attachmentId: unknown }) =>
      attachmentRecord(attachmentId, me),
    ),
  };
  if (status === PUBLISHED) {
    if (!changes.buzzPostContent) throw badRequest('Write something first.');
    checkAudience(changes, me);
    if (post.status === DRAFT) changes.createdOn = new Date().toISOString();
  }
  // Before the post is stored: a person's first notifications are made when they are first needed, and would
  // otherwise include this post, too.
  if (status === PUBLISHED && post.status === DRAFT) notifyReaders({ ...post, ...changes, status }, me);
  Object.assign(post, changes, { status });
  if (reserved.now.delete(post.buzzPostId)) posts.now.unshift(post);
  return postRecord(post, me);
}

function saveComment({ body }: Call, me: Account) {
  const post = findPost(body.buzzPostId, me);
  const text = textOf(body.textComment);
  if (!text) throw badRequest('Write something first.');
  const replyToCommentId = Number(body.replyToCommentId) || 0;
  if (replyToCommentId) findComment(replyToCommentId, me);
  const comment = newComment(me.userId, text, { replyToCommentId });
  post.comments.push(comment);
  return commentRecord(comment, post);
}

function updateComment({ body }: Call, me: Account) {
  const { post, comment } = findComment(body.commentId, me);
  checkAuthor(comment, me);
  const gone: unknown[] = Array.isArray(body.deletedAttachmentIds) ? body.deletedAttachmentIds : [];
  comment.textComment = textOf(body.textComment);
  comment.updatedOn = new Date().toISOString();
  comment.commentAttachments = comment.commentAttachments.filter(
    ({ attachmentId }) => !gone.includes(attachmentId),
  );
  return commentRecord(comment, post);
}

/** The text comes in a header, the files in a form. */
async function uploadComment(call: Call, me: Account) {
  const { headers, query } = call;
  const post = findPost(headers.buzzpostid, me);
  const editedId = query.get('commentId');
  const edited = editedId ? findComment(editedId, me).comment : null;
  if (edited) checkAuthor(edited, me);
  const text = textOf(decodeURIComponent(String(headers.txtcomment ?? '')));
  const form = await readForm(call);
  const commentAttachments: Comment['commentAttachments'] = [];
  for (let part = form.get('fileStream0[file]'); part instanceof File; ) {
    const attachmentId = await keepFile(part, me);
    commentAttachments.push({ ...attachmentRecord(attachmentId, me), fileName: part.name });
    part = form.get(`fileStream${commentAttachments.length}[file]`);
  }
  if (commentAttachments.length === 0) throw badRequest('The files are missing.');
  const comment = edited ?? newComment(me.userId, text);
  comment.textComment = text;
  comment.commentAttachments.push(...commentAttachments);
  if (edited) comment.updatedOn = new Date().toISOString();
  else post.comments.push(comment);
  return { message: JSON.stringify(commentRecord(comment, post)) };
}

/** Posts and comments, and who may write, change and delete them. */
export const feedWritingRoutes = [
  memberRoute('POST', `${API}/generateBuzzPostEntry/:programId/:userContext/:buzzType`, ({ params }, me) => {
    const post = newPost(me.userId, { buzzType: Number(params.buzzType) });
    reserved.now.set(post.buzzPostId, post);
    return { buzzPostId: post.buzzPostId, userSkillRoleInfo };
  }),
  memberRoute('POST', `${API}/saveBuzzPost`, savePost),
  memberRoute('POST', `${API}/createBuzzPost`, ({ body }, me) => {
    if (body.status !== DRAFT) throw badRequest('Posts begin as drafts.');
    const post = newPost(me.userId, {
      buzzPostShareType: Number(body.buzzPostShareType),
      buzzPostContent: String(body.buzzPostContent ?? ''),
      buzzPostMetaData: String(body.buzzPostMetaData ?? ''),
    });
    posts.now.unshift(post);
    return postRecord(post, me);
  }),
  memberRoute('GET', `${API}/deleteBuzzPost/:id`, ({ params }, me) => {
    const post = ownPost(params.id, me);
    if (reserved.now.delete(post.buzzPostId)) return true;
    posts.now.splice(posts.now.indexOf(post), 1);
    for (const person of accounts.now) {
      withdrawNotices(person, EventType.BUZZ_POST_CREATED, post.buzzPostId);
      withdrawNotices(person, EventType.BUZZ_POST_COMMENT_RECEIVED, post.buzzPostId);
    }
    return true;
  }),
  memberRoute('GET', `${API}/updateAttachmentState/:id/:isAttached`, ({ params }, me) => {
    ownFile(params.id, me);
    return true;
  }),
  memberRoute('GET', `${API}/deleteBuzzPostAttachment/:id`, ({ params }, me) => {
    ownFile(params.id, me);
    return true;
  }),

  memberRoute('POST', `${API}/saveBuzzPostComment`, saveComment),
  memberRoute('POST', `${API}/updateBuzzComment`, updateComment),
  memberRoute('POST', `${API}/uploadComents`, uploadComment),
  memberRoute('GET', `${API}/deleteBuzzComment`, ({ query }, me) => {
    const { post, comment } = findComment(query.get('commentId'), me);
    checkAuthor(comment, me);
    post.comments = post.comments.filter(
      ({ commentId, replyToCommentId }) => ![commentId, replyToCommentId].includes(comment.commentId),
    );
    return true;
  }),
];
