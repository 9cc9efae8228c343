import { AppHelper } from '../../../core/AppHelper';
import { expectReply } from '../../../core/requests/expectReply';
import { rememberOwnWrite } from '../../../core/requests/ownWrites';
import { readSaved } from '../../../core/requests/readSaved';
import { postJson } from '../../../core/requests/request';
import { Utilities } from '../../../core/utilities/Utilities';
import { BuzzPostItem, type BuzzPostRecord } from '../../../models/buzz/BuzzPostItem';
import type { BuzzPostItemAttachment } from '../../../models/buzz/BuzzPostItemAttachment';
import { BuzzDataHelper } from '../../BuzzDataHelper';
import type { Audience } from './audience';
import { placeOfPost } from './placeOfPost';

interface PostToSave {
  /** The post's entry on the server. */
  post: BuzzPostItem;
  /** The texts that the server may still have for this post. */
  begunWith: string[];
  status: number;
  buzzPostContent: string;
  audience: Audience;
  attachments: BuzzPostItemAttachment[];
  copyInMail: boolean;
}

/** Saves a post as a draft or for everybody; gives it back as the server has it. */
export async function saveBuzzPost({ post, begunWith, buzzPostContent, audience, ...fields }: PostToSave) {
  const { buzzPostId, createdBy, authorName, authorProfileImage, buzzPostMetaData } = post;
  const { NO_TYPE } = BuzzPostItem.ShareTypes;
  const buzzPostShareType = audience.shareType ?? NO_TYPE;
  const body = new BuzzPostItem({
    buzzPostId,
    createdBy,
    authorName,
    authorProfileImage,
    buzzPostMetaData,
    ...fields,
    buzzPostContent: Utilities.sanitizeForXSS(buzzPostContent),
    buzzPostShareType,
    buzzPostContextType: BuzzDataHelper.getBuzzPostContextType(buzzPostShareType),
    buzzPostContextId: audience.contextId,
    audiences: audience.audiences,
  });
  const reply = await expectReply(postJson(AppHelper.getApiUrl('api/buzz/saveBuzzPost'), body));
  const saved = readSaved<BuzzPostRecord>(reply, 'buzzPostId');
  rememberOwnWrite<BuzzPostRecord>(placeOfPost({ editBuzzPreReq: { buzzPostId, buzzPost: post } }), (held) =>
    begunWith.includes(held.buzzPostContent ?? '') ? { ...held, ...body } : held,
  );
  return saved;
}
