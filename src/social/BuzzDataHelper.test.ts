import { beforeEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../test/fakeServer';
import { session } from '../core/session/session';
import { CorpUser } from '../models/user/CorpUser';
import { type FormUploadRequest, uploadForm } from '../platform/uploads';
import { BuzzDataHelper as feed } from './BuzzDataHelper';
import { rememberChangedComment } from './ownComments';

vi.mock('../platform/uploads', () => ({ uploadForm: vi.fn() }));

const server = fakeServer();
beforeEach(() => {
  session.setAppUser(new CorpUser({ userId: 7 }) as any);
  session.storeUserToken('token');
});

const permission = (postAt?: number) => ({
  userSkillRoleInfo: {
    permissions: [{ permissionId: 22, permissionMetaData: JSON.stringify({ postAt }) }],
  },
});

it.each<[string, object | null, boolean]>([
  ['nothing is said of it', { buzzPosts: [] }, false],
  ['they may write', permission(), true],
  ['they may write for a skill', permission(3), true],
  ['they may write for everybody only', permission(5), false],
  ['there is no answer', null, false],
])('knows whether learners may share in the feed when %s', async (_, reply, isAllowed) => {
  server.answer('getBuzzPosts', reply);
  expect(await feed.getShareTypePermissionForBuzzForOtherViews()).toBe(isAllowed);
});

it.each<[string, () => void, boolean, string, boolean | null]>([
  ['deleted', () => server.answer('deleteBuzzPost/5', true), false, 'Post deleted', true],
  ['left', () => server.answer('deleteBuzzPost/5', true), true, 'Nothing was posted.', true],
  ['kept', () => server.answer('deleteBuzzPost/5', false), false, 'couldn’t be deleted', false],
  ['not reached', () => server.refuse('deleteBuzzPost/5', 403), false, 'couldn’t be deleted', null],
])('says that a post is %s', async (_, prepare, isIgnored, text, outcome) => {
  prepare();
  expect(await feed.deleteDraftBuzz(5, isIgnored)).toBe(outcome);
  expect(server.showSnackbar.mock.calls[0][0].text).toContain(text);
  await feed.deleteDraftBuzz(-1);
  expect(server.sent).toHaveLength(1);
});

it('sends a comment together with its files, or says that it could not', async () => {
  const comment = {
    buzzPostId: 5,
    textComment: 'Grüße & mehr',
    viewId: 3,
    commentId: 55,
    attachmentCount: 2,
    attachmentFiles: [
      { uri: 'file:///a.jpg', fileName: 'my photo.jpg' },
      { uri: 'file:///b.mp4', fileName: 'b.mp4' },
    ],
  };
  vi.mocked(uploadForm).mockResolvedValue({ status: 200, body: '{"message":"{\\"commentId\\":55}"}' });
  expect(await feed.buzzCommentFileUpload(comment)).toEqual({ commentId: 55 });
  const { url, headers, files }: FormUploadRequest = vi.mocked(uploadForm).mock.calls[0][0];
  expect(url).toBe('https://api.test/api/buzz/uploadComents?commentId=55');
  expect(headers).toMatchObject({ txtComment: 'Gr%C3%BC%C3%9Fe%20%26%20mehr', 'Access-Token': 'token' });
  expect(files.map(({ fieldName, fileName }) => [fieldName, fileName])).toEqual([
    ['fileStream0[file]', 'my_photo.jpg'],
    ['fileStream1[file]', 'b.mp4'],
  ]);

  vi.mocked(uploadForm).mockResolvedValue({ status: 500, body: '{}' });
  await expect(feed.buzzCommentFileUpload(comment)).rejects.toMatchObject({ status: 500 });
  expect(server.showSnackbar).toHaveBeenCalledTimes(1);
});

it('does not send a comment with files twice when only the reply was lost', async () => {
  const comment = { buzzPostId: 5, textComment: 'Look', viewId: 3, attachmentCount: 1 };
  const photo = { ...comment, attachmentFiles: [{ uri: 'file:///a.jpg', fileName: 'a.jpg' }] };
  vi.mocked(uploadForm).mockReset().mockRejectedValueOnce(new Error('The upload failed'));
  await expect(feed.buzzCommentFileUpload(photo)).rejects.toThrow();
  const stored = { commentId: 56, authorId: 7, textComment: 'Look', commentAttachments: [{}] };
  // Servers send UTC times without the "Z" at their end.
  const updatedOn = new Date().toISOString().slice(0, -1);
  const older = { ...stored, commentId: 57, updatedOn: '2020-01-01T10:00:00' };
  server.answer('getBuzzPostComments', { buzzPostComments: [older, { ...stored, updatedOn }] });
  expect(await feed.buzzCommentFileUpload(photo)).toMatchObject({ commentId: 56 });
  expect(uploadForm).toHaveBeenCalledTimes(1);

  // An edited comment has its files too: only its changed text is sent again.
  const edited = { ...photo, commentId: 56 };
  vi.mocked(uploadForm).mockRejectedValueOnce(new Error('The upload failed'));
  await expect(feed.buzzCommentFileUpload(edited)).rejects.toThrow();
  server.answer('updateBuzzComment', { commentId: 56 });
  await feed.buzzCommentFileUpload({ ...edited, textComment: 'Look here' });
  expect(uploadForm).toHaveBeenCalledTimes(2);
  expect(server.bodyOf('updateBuzzComment')).toMatchObject({ commentId: 56, textComment: 'Look here' });
});

const note = (fileName: string) => ({
  buzzPostId: 6,
  textComment: '',
  viewId: 3,
  attachmentCount: 1,
  attachmentFiles: [{ uri: `file:///${fileName}`, fileName }],
});
const storedNote = (commentId: number, minutesAgo = 0) => ({
  commentId,
  authorId: 7,
  textComment: '',
  commentAttachments: [{}],
  updatedOn: new Date(Date.now() - minutesAgo * 60_000).toISOString(),
});

it.each<[string, () => Promise<unknown>, object]>([
  ['one that went out before', () => feed.buzzCommentFileUpload(note('first.aac')), storedNote(61)],
  ['one that another device has sent before', async () => undefined, storedNote(62, 20)],
  [
    'one that the page has listed before',
    () => {
      server.answer('getBuzzPostComments', { buzzPostComments: [storedNote(64)] });
      return feed.getBuzzComments(6);
    },
    storedNote(64),
  ],
])('sends a second voice note again, and does not take it for %s', async (_, sendFirst, first) => {
  vi.mocked(uploadForm)
    .mockReset()
    .mockResolvedValue({ status: 200, body: '{"message":"{\\"commentId\\":61}"}' });
  await sendFirst();
  vi.mocked(uploadForm).mockReset().mockRejectedValueOnce(new Error('The upload failed'));
  await expect(feed.buzzCommentFileUpload(note('second.aac'))).rejects.toThrow();
  server.answer('getBuzzPostComments', { buzzPostComments: [first] });
  vi.mocked(uploadForm).mockResolvedValue({ status: 200, body: '{"message":"{\\"commentId\\":69}"}' });
  expect(await feed.buzzCommentFileUpload(note('second.aac'))).toMatchObject({ commentId: 69 });
});

it('does not take a new voice note for an earlier one whose upload was given up', async () => {
  vi.mocked(uploadForm).mockReset().mockRejectedValueOnce(new Error('The upload failed'));
  await expect(feed.buzzCommentFileUpload(note('given up.aac'))).rejects.toThrow();
  server.answer('getBuzzPostComments', { buzzPostComments: [storedNote(63)] });
  vi.mocked(uploadForm).mockResolvedValue({ status: 200, body: '{"message":"{\\"commentId\\":68}"}' });
  expect(await feed.buzzCommentFileUpload(note('third.aac'))).toMatchObject({ commentId: 68 });
});

it.each([[true], ['"Saved"'], ['Saved'], [{ status: true }], [null]])(
  'takes the reply %j to a comment for a yes, and only a “no” for one',
  async (reply) => {
    const comment = { buzzPostId: 5, textComment: 'Yes', videoComment: '', audioComment: '', viewId: 3 };
    const whole = { ...comment, replyToCommentId: null, deletedAttachmentIds: [] };
    for (const path of ['saveBuzzPostComment', 'updateBuzzComment']) server.answer(path, reply);
    await feed.saveBuzzPostComment(whole);
    await feed.updateBuzzPostComment({ ...whole, commentId: 12 });
    server.answer('saveBuzzPostComment', { status: false });
    await expect(feed.saveBuzzPostComment(whole)).rejects.toMatchObject({ status: 200 });
  },
);

it.each([null, 72])(
  'sends no comment twice when the search for the first one is refused (reply to: %s)',
  async (to) => {
    const comment = { buzzPostId: 5, textComment: 'Soup', videoComment: '', audioComment: '', viewId: 3 };
    const send = () =>
      feed.saveBuzzPostComment({ ...comment, replyToCommentId: to, deletedAttachmentIds: [] });
    server.refuse('saveBuzzPostComment', 504);
    await expect(send()).rejects.toMatchObject({ status: 504 });
    server.answer('saveBuzzPostComment', { commentId: 71 });
    server.answer('api/buzz/get', { status: false });
    await expect(send()).rejects.toMatchObject({ status: 200 });
    const stored = {
      commentId: to ?? 70,
      authorId: 7,
      textComment: 'Soup',
      updatedOn: new Date().toISOString(),
    };
    server.answer('api/buzz/get', to ? [stored] : { buzzPostComments: [stored] });
    expect(await send()).toMatchObject({ commentId: stored.commentId });
    expect(server.lines().filter((line) => line.startsWith('POST'))).toHaveLength(1);
  },
);

it('lists a comment as the user has just changed it, while the server still sends the old text', async () => {
  const comments = [
    { commentId: 1, textComment: 'One' },
    { commentId: 3, textComment: 'Three, changed elsewhere' },
  ];
  server.answer('getBuzzPostComments/5', { buzzPostComments: comments });
  rememberChangedComment(1, ['One'], 'First');
  rememberChangedComment(3, ['Three'], 'Third');
  const { buzzComments } = await feed.getBuzzComments(5);
  expect(buzzComments.map(({ textComment }) => textComment)).toEqual(['First', 'Three, changed elsewhere']);
});
