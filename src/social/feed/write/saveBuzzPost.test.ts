import { expect, it } from 'vitest';
import { fakeServer } from '../../../../test/fakeServer';
import { signInWith } from '../../../../test/signInWith';
import { withOwnWrites } from '../../../core/requests/ownWrites';
import { BuzzPostItem } from '../../../models/buzz/BuzzPostItem';
import { BuzzPostItemAttachment } from '../../../models/buzz/BuzzPostItemAttachment';
import { placeOfPost } from './placeOfPost';
import { saveBuzzPost } from './saveBuzzPost';

const server = fakeServer();

it('opens a draft with its new audience and files while the server still sends the old ones', async () => {
  signInWith({}, { userId: 7 });
  server.answer('saveBuzzPost', { buzzPostId: 31 });
  const { SPECIFIC_AUDIENCE, SPECIFIC_CONTEXT } = BuzzPostItem.ShareTypes;
  const old = { buzzPostId: 31, buzzPostContent: 'Storm', buzzPostShareType: SPECIFIC_CONTEXT };
  const post = new BuzzPostItem(old);
  await saveBuzzPost({
    post,
    begunWith: ['Storm'],
    status: BuzzPostItem.BuzzPostStatus.DRAFT,
    buzzPostContent: 'Storm',
    audience: { shareType: SPECIFIC_AUDIENCE, contextId: 9, audiences: [11, 12] },
    attachments: [new BuzzPostItemAttachment({ attachmentId: 5 })],
    copyInMail: false,
  });
  expect(
    withOwnWrites(placeOfPost({ editBuzzPreReq: { buzzPostId: 31, buzzPost: post } }), old),
  ).toMatchObject({
    buzzPostShareType: SPECIFIC_AUDIENCE,
    buzzPostContextId: 9,
    audiences: [11, 12],
    attachments: [{ attachmentId: 5 }],
  });
});
