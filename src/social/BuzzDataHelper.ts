import { AppHelper } from '../core/AppHelper';
import { downloadHeaders } from '../core/files/downloadHeaders';
import { SimpleFileHelper } from '../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import { parseJson } from '../core/lib/parseJson';
import { readNumeric, readRecord, readRecords } from '../core/lib/readValues';
import { urlPart } from '../core/lib/urlPart';
import { showSnackbar } from '../core/notices';
import { expectReply } from '../core/requests/expectReply';
import { readSaved } from '../core/requests/readSaved';
import { getJson, type MoreOptions, postJson } from '../core/requests/request';
import { sendCommand } from '../core/requests/sendCommand';
import { isRefusedReply, throwIfRefused } from '../core/requests/throwIfRefused';
import { uploadForm } from '../core/requests/uploads';
import { showFailure } from '../core/showFailure';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../core/theme/constants';
import { copyLink } from '../core/utilities/copyLink';
import { BuzzPostItem, type BuzzPostRecord } from '../models/buzz/BuzzPostItem';
import { type BuzzPostType, BuzzTypes } from '../models/buzz/postTypes';
import { CachedSkillHelper } from '../models/CachedSkillHelper';
import { Skill } from '../models/Skill';
import type { PermissionWithMeta } from '../models/user/User';
import type { PickedFile } from '../platform/pickers';
import { withOwnTexts } from './ownComments';
import { rememberListedComments, type SentComment, sendCommentOnce } from './sendCommentOnce';

interface FeedRequest {
  programId: number;
  userContext: number;
  /** A module, team or skill; 0 for none. */
  contextId: number;
  /** The skills or teams that the feed is filtered by. */
  contextIds?: number[];
  takeCount: number;
  skipCount: number;
  latestBuzzId: number;
  buzzType: number;
  shareType: number;
  sortType?: number;
  dateFilterType?: number;
  relevanceFilters?: number[];
  isDraftIncluded?: boolean;
  isModuleLevel?: boolean;
}

interface UserSkillRoleInfo {
  permissions?: PermissionWithMeta[] | null;
}

export interface FeedReply {
  buzzPosts?: BuzzPostRecord[] | null;
  userSkillRoleInfo?: UserSkillRoleInfo | null;
}

export interface FeedFilters {
  skills?: { skillId: number; skillName: string }[];
  teams?: { teamId: number; teamName: string }[];
  dateFilters?: { filterValueId: number }[];
  relevanceFilters?: { filterValueId: number }[];
}

export interface BuzzComment {
  commentId: number;
  textComment?: string;
  videoComment?: string | null;
  audioComment?: string | null;
  commentAttachments?: any[];
  authorId: number;
  commentedUserName?: string;
  commentedUserImage?: string | null;
  updatedOn?: string;
  replyCount?: number;
}

interface CommentToSave {
  buzzPostId: number;
  textComment: string;
  videoComment: string;
  audioComment: string;
  viewId: number;
  replyToCommentId: number | null;
  deletedAttachmentIds: number[];
}

interface CommentWithFiles {
  buzzPostId: number;
  textComment: string;
  viewId: number;
  attachmentFiles: Pick<PickedFile, 'uri' | 'fileName'>[];
  /** Only set to edit a comment. */
  commentId?: number;
  /** How many files the comment has once these are added. */
  attachmentCount: number;
}

const { ShareTypes, BuzzPostStatus, BuzzPostContextTypes } = BuzzPostItem;

const buzzUrl = (path: string) => AppHelper.getApiUrl(`api/buzz/${path}`);
const deletePost = (buzzPostId: number, more?: MoreOptions) =>
  getJson(buzzUrl(`deleteBuzzPost/${urlPart(buzzPostId)}`), more);
const readList = async <Entry extends object>(path: string) => {
  const reply = await getJson(buzzUrl(path));
  throwIfRefused(reply);
  return readRecords<Entry>(reply);
};
/** Posts that were deleted here since the app started. */
const deletedPosts = new Set<string>();
const keyOfPost = (buzzPostId: unknown) => {
  const { dbPointer, userId } = AppHelper.getAppUser();
  return `${dbPointer} ${userId} ${buzzPostId}`;
};

/** Reads the reply to a sent comment: the comment, its id, or neither. Throws if the server has refused. */
function readSent(reply: unknown): SentComment {
  throwIfRefused(reply);
  return typeof reply === 'number' ? { commentId: reply } : readRecord(reply);
}
const saveComment = async (path: string, comment: CommentToSave) =>
  readSent(parseJson(await sendCommand(buzzUrl(path), comment)));

const nameComment = (buzzPostId: number, commentId: number | null | undefined, ...content: unknown[]) =>
  [buzzPostId, commentId || 0, ...content].join(' ');

async function findOwnComment(
  { buzzPostId, replyToCommentId }: CommentToSave,
  canBeIt: (comment: BuzzComment) => boolean,
) {
  const { getBuzzComments, getCommentReplies } = BuzzDataHelper;
  const comments = replyToCommentId
    ? await getCommentReplies(replyToCommentId)
    : (await getBuzzComments(buzzPostId)).buzzComments;
  return comments.find(canBeIt);
}

async function findCommentWithFiles(wanted: CommentWithFiles, canBeIt: (comment: BuzzComment) => boolean) {
  const { buzzPostId, textComment, commentId, viewId, attachmentCount } = wanted;
  const { buzzComments } = await BuzzDataHelper.getBuzzComments(buzzPostId);
  const found = buzzComments.find(
    (one) =>
      one.commentAttachments?.length === attachmentCount &&
      (commentId === undefined ? canBeIt(one) : one.commentId === commentId),
  );
  // An earlier try has stored the files. Save the text as well, since its author may have changed it.
  if (found && commentId !== undefined && found.textComment !== textComment) {
    await BuzzDataHelper.updateBuzzPostComment({
      buzzPostId,
      commentId,
      textComment,
      viewId,
      videoComment: '',
      audioComment: '',
      replyToCommentId: 0,
      deletedAttachmentIds: [],
    });
  }
  return found;
}

/** The feed's requests, including those of screens that share something in the feed. */
export const BuzzDataHelper = {
  /** One page of posts; `buzzData` is the whole reply. */
  async getBuzzPost(params: FeedRequest) {
    const serviceUrl = buzzUrl('getBuzzPosts');
    const buzzData = await expectReply(postJson<FeedReply | null>(serviceUrl, params));
    throwIfRefused(buzzData);
    const buzzDataInstance = readRecords(buzzData.buzzPosts).map((post) => new BuzzPostItem(post));
    return { buzzDataInstance, buzzData, serviceUrl };
  },

  async getMyTeams() {
    const { userName } = AppHelper.getAppUser();
    const reply = await getJson(AppHelper.getApiUrl('api/team/getMyTeamNames'), { userName });
    throwIfRefused(reply);
    return readRecords<{ teamId: number; teamName: string }>(reply);
  },

  getAllSkillsToCreatePost: async () =>
    (await CachedSkillHelper.getAllSkills()).map((skill) => new Skill(skill)),

  getBuzzPostTypes: () => readList<BuzzPostType>('getBuzzPostTypes'),

  /** What the feed can be filtered by; schools have no filters. */
  async getApplicableFiltersForBuzz(): Promise<FeedFilters> {
    if (AppHelper.getAppUser().isK12Segment()) return {};
    const reply = await postJson<FeedFilters | null>(buzzUrl('getApplicableFiltersForBuzz'), {
      buzzType: BuzzTypes.NORMAL,
      contextId: 0,
      contextIds: [],
      isDraftIncluded: false,
      programId: 0,
    });
    return reply ?? {};
  },

  /** Copies the link to a post. */
  getBuzzShareUrl: (buzzPostId: number) =>
    copyLink(expectReply(getJson<string | null>(buzzUrl(`getSharableLinkForBuzz/${urlPart(buzzPostId)}`)))),

  /** Creates a draft of something that is shared, for the post editor to open. */
  async createBuzzPostForShare(post: { buzzPostContent: string; buzzPostMetaData: string }) {
    const { buzzPostContent, buzzPostMetaData } = post;
    const reply = await expectReply(
      postJson(buzzUrl('createBuzzPost'), {
        buzzPostShareType: ShareTypes.SPECIFIC_PROGRAM,
        status: BuzzPostStatus.DRAFT,
        buzzPostContent,
        buzzPostMetaData,
      }),
    );
    return readSaved<BuzzPostRecord>(reply, 'buzzPostId');
  },

  /**
   * Deletes a post or a draft, and shows the user how that went. Returns null if the request failed, false if
   * the server refused. `isIgnored`: the author has only left the editor. Once `hasLeft` returns true, only a failure
   * is shown: a success would seem to be about what the author has written since.
   */
  async deleteDraftBuzz(
    buzzPostId: number,
    isIgnored = false,
    hasLeft = () => false,
  ): Promise<boolean | null> {
    // The post was never stored.
    if (buzzPostId === -1) return false;
    const { ignoreBuzzPost, buzzPostDeleted, buzzPostDeleteFailed } = CurrentLanguage.Language.buzz.alert;
    // Right away: a browser's Forward may open the draft again before the reply.
    const key = keyOfPost(buzzPostId);
    deletedPosts.add(key);
    const reply = await deletePost(buzzPostId).catch(() => undefined);
    const hasFailed = reply === undefined;
    if (hasFailed || isRefusedReply(reply)) {
      deletedPosts.delete(key);
      showFailure(fillTerms(buzzPostDeleteFailed));
      return hasFailed ? null : false;
    }
    if (hasLeft()) return true;
    showSnackbar({
      text: fillTerms(isIgnored ? ignoreBuzzPost : buzzPostDeleted),
      duration: SNACKBAR_DURATION,
      backgroundColor: CurrentTheme.Theme.NEUTRALCOLOR,
    });
    return true;
  },

  isDeleted: (buzzPostId: unknown) => deletedPosts.has(keyOfPost(buzzPostId)),

  /** Deletes a draft that its author has never seen: they are shown nothing, even if that fails. */
  async dropUnseenDraft(buzzPostId: number): Promise<void> {
    await deletePost(buzzPostId, { suppressEvents: true }).catch(() => undefined);
  },

  deleteBuzzPostAttachment: async (attachmentId: number) =>
    throwIfRefused(await getJson(buzzUrl(`deleteBuzzPostAttachment/${urlPart(attachmentId)}`))),

  async getBuzzComments(buzzPostId: number) {
    const reply = await getJson<{ buzzPostComments?: BuzzComment[]; buzzPostViewId?: number } | null>(
      buzzUrl(`getBuzzPostComments/${urlPart(buzzPostId)}/true`),
    );
    throwIfRefused(reply);
    return {
      buzzComments: rememberListedComments(withOwnTexts(readRecords(reply?.buzzPostComments))),
      buzzPostViewId: reply?.buzzPostViewId,
    };
  },

  getCommentReplies: async (commentId: number) =>
    rememberListedComments(
      withOwnTexts(await readList<BuzzComment>(`getCommentReplies/${urlPart(commentId)}`)),
    ),

  saveBuzzPostComment: (comment: CommentToSave) =>
    sendCommentOnce(
      nameComment(comment.buzzPostId, comment.replyToCommentId, comment.textComment),
      comment.textComment,
      () => saveComment('saveBuzzPostComment/', comment),
      (canBeIt) => findOwnComment(comment, canBeIt),
    ),

  updateBuzzPostComment: (comment: CommentToSave & { commentId: number }) =>
    saveComment('updateBuzzComment', comment),

  deleteBuzzComment: async (commentId: number) =>
    throwIfRefused(await getJson(buzzUrl(`deleteBuzzComment?commentId=${urlPart(commentId)}`))),

  /** Stores a comment together with its files. If that fails, it shows an error, and rejects. */
  async buzzCommentFileUpload(comment: CommentWithFiles): Promise<SentComment> {
    const { buzzPostId, textComment, viewId, attachmentFiles, commentId } = comment;
    const url = buzzUrl(`uploadComents${commentId === undefined ? '' : `?commentId=${urlPart(commentId)}`}`);
    const files = attachmentFiles.map(({ uri, fileName }, index) => ({
      path: uri,
      fieldName: `fileStream${index}[file]`,
      fileName: SimpleFileHelper.replaceSpaceInFileName(fileName) ?? `file${index}`,
      mimeType: 'multipart/form-data',
    }));
    const headers = {
      buzzPostId: String(buzzPostId),
      txtComment: urlPart(textComment),
      viewId: String(viewId),
      type: 'attachment',
      ...downloadHeaders(url),
    };
    const name = nameComment(
      buzzPostId,
      commentId,
      commentId === undefined ? textComment : '',
      ...files.map(({ fileName }) => fileName),
    );
    const send = async () => {
      const { status, body } = await uploadForm({ url, headers, files });
      if (status < 200 || status >= 300) throw { status, statusText: 'Refused', responseText: body };
      const reply = JSON.parse(body);
      throwIfRefused(reply);
      return readSent(JSON.parse(reply.message));
    };
    try {
      return await sendCommentOnce(name, textComment, send, (canBeIt) =>
        findCommentWithFiles(comment, canBeIt),
      );
    } catch (failure) {
      showFailure(CurrentLanguage.Language.fileUpload.errorUploadingFile);
      throw failure;
    }
  },

  /** The ids of the learner's permissions in the feed. */
  async getUserSkillInfo(): Promise<number[]> {
    const { LEARNER } = AppHelper.UserContexts;
    const reply = await getJson<{ userSkillRoleInfo?: UserSkillRoleInfo | null } | null>(
      buzzUrl(`getUserSkillInfo?programId=0&userContext=${LEARNER}&contextId=0`),
    );
    return readRecords(reply?.userSkillRoleInfo?.permissions).map(({ permissionId }) =>
      readNumeric(permissionId),
    );
  },

  /** Whether the learner may post from outside the feed. Also updates the permissions in the user object. */
  async getShareTypePermissionForBuzzForOtherViews(): Promise<boolean> {
    const { SPECIFIC_PROGRAM, SPECIFIC_CONTEXT } = ShareTypes;
    try {
      const { buzzData } = await BuzzDataHelper.getBuzzPost({
        programId: 0,
        userContext: AppHelper.UserContexts.LEARNER,
        contextId: 0,
        takeCount: 1,
        skipCount: 0,
        latestBuzzId: 0,
        buzzType: BuzzTypes.NORMAL,
        shareType: SPECIFIC_PROGRAM,
      });
      if (!BuzzPostItem.setPermissionsToBuzz(buzzData.userSkillRoleInfo)) return false;
      const { postAt } = AppHelper.getAppUser().getBuzzPermissionMetaData();
      return [SPECIFIC_PROGRAM, SPECIFIC_CONTEXT].includes(postAt || SPECIFIC_PROGRAM);
    } catch {
      return false;
    }
  },

  /** The kind of context that a post with this share type belongs to. */
  getBuzzPostContextType(shareType: number): number {
    const { SPECIFIC, TEAM, COURSE, SKILL } = BuzzPostContextTypes;
    if (shareType === ShareTypes.SPECIFIC_MODULE || shareType === ShareTypes.SPECIFIC) return SPECIFIC;
    if (shareType === ShareTypes.SPECIFIC_TEAM) return TEAM;
    return AppHelper.getAppUser().isK12Segment() ? COURSE : SKILL;
  },
};
