import { expect, it } from 'vitest';
import { session } from '../../core/session/session';
import { CorpUser } from '../user/CorpUser';
import { BuzzPostItem } from './BuzzPostItem';
import { BuzzPostItemAttachment } from './BuzzPostItemAttachment';

it('reads a post and saves it in the same form', () => {
  const attachments = [{ attachmentId: 3, fileUrl: 'a.b/c.pdf', fileExtension: '.pdf' }];
  const post = new BuzzPostItem({ textReplyCount: 2, videoReplyCount: 1, audioReplyCount: 3, attachments });
  expect([post.isDraft(), post.buzzPostShareType]).toEqual([true, BuzzPostItem.ShareTypes.SPECIFIC_PROGRAM]);
  expect([post.totalResponsesCount, post.mediaResponsesCount]).toEqual([6, 4]);
  const saved = JSON.parse(JSON.stringify(post));
  expect(Object.keys(saved)).toHaveLength(28);
  expect(saved.attachments[0]).toMatchObject({ attachmentId: 3, fileExtension: 'pdf', mediaType: 1 });
});

it('tells the user object what the user may do in the feed', () => {
  const user = new CorpUser();
  session.setAppUser(user);
  expect(BuzzPostItem.setPermissionsToBuzz()).toBe(false);
  expect(user.hasSkillPermissions()).toBe(false);
  const permissions = [{ permissionId: '21' as any, permissionMetaData: '{"postAt":5}' }];
  expect(BuzzPostItem.setPermissionsToBuzz({ permissions })).toBe(true);
  expect([user.canAddBuzz(), user.canRespondToBuzz()]).toEqual([true, false]);
  expect(user.getBuzzPermissionMetaData()).toEqual({ postAt: 5 });
});

it('follows an attachment from upload to upload', () => {
  const attachment = new BuzzPostItemAttachment();
  expect(attachment.isNew()).toBe(true);
  attachment.setFileUrl('report.final.pdf');
  expect([attachment.fileExtension, attachment.isPreviewable(), attachment.isNew()]).toEqual([
    'pdf',
    true,
    false,
  ]);
  attachment.setConvertedPagesInfo([{ pageUrl: 'https://cdn.test/report.final.pdf' }]);
  expect(attachment.isPasswordProtected()).toBe(true);
  attachment.prepForReUpload();
  expect([attachment.isNew(), attachment.isPasswordProtected()]).toEqual([true, false]);
});

it('offers audiences in their order', () => {
  const choices = BuzzPostItem.shareTypeDropdownData({ ALL: true });
  expect(choices.map(({ id }) => id)).toEqual([5, 3, 4, 1, 2, 6, 7]);
  expect(choices.filter(({ shouldShow }) => shouldShow)).toHaveLength(1);
});
