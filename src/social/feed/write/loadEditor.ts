import { AppHelper } from '../../../core/AppHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { readList, readRecord } from '../../../core/lib/readValues';
import { urlPart } from '../../../core/lib/urlPart';
import { expectReply } from '../../../core/requests/expectReply';
import { isNo } from '../../../core/requests/failures';
import { withOwnWrites } from '../../../core/requests/ownWrites';
import { readSaved } from '../../../core/requests/readSaved';
import { postJson } from '../../../core/requests/request';
import { showFailure } from '../../../core/showFailure';
import { Utilities } from '../../../core/utilities/Utilities';
import { BuzzPostItem, type BuzzPostRecord } from '../../../models/buzz/BuzzPostItem';
import { BuzzTypes } from '../../../models/buzz/postTypes';
import type { PermissionWithMeta } from '../../../models/user/User';
import type { ParamsOf } from '../../../shell/routes';
import { BuzzDataHelper } from '../../BuzzDataHelper';
import { askForDraft, fetchDraft } from '../requests';
import {
  type Audience,
  audienceOfDraft,
  audienceOfNewPost,
  chooseShareType,
  getBuzzSharePermissions,
} from './audience';
import { placeOfPost } from './placeOfPost';

export type EditorParams = NonNullable<ParamsOf<'CREATE_BUZZ_VIEW'>>;

interface PostTeam {
  teamId: number;
  teamName: string;
}

/** An unfinished post that is kept on the device. */
export interface KeptPost {
  post: BuzzPostRecord;
  /** The draft's texts when the editor opened: the server's, and the feed's, which may have been outdated. */
  begunWith: string[];
}

export interface EditorStart {
  post: BuzzPostItem;
  begunWith: string[];
  /** The post comes from `KeptPost`: the server doesn't have its latest text. */
  isKept: boolean;
  audience: Audience;
  /** The kinds of audience that its author may write to. */
  shareTypes: { id: number; label: string }[];
  skillDetails: { skillId: number; name: string }[];
  programDetails: { programId: number; programName: string }[];
  teamsDetails: PostTeam[];
}

interface ReservedPost {
  buzzPostId: number | string;
  userSkillRoleInfo?: { permissions?: PermissionWithMeta[] | null } | null;
}

export interface PostEntry {
  post: BuzzPostItem;
  /** The level at which its author may post. */
  postAt?: number;
}

const currentLevel = (): number | undefined => AppHelper.getAppUser().getBuzzPermissionMetaData()?.postAt;

/** Asks the server for the entry that a new post will be saved into. */
export async function generateBuzzPostEntry({ buzzCreatePreReq }: EditorParams): Promise<PostEntry> {
  const { programId = 0, buzzType = BuzzTypes.NORMAL } = buzzCreatePreReq ?? {};
  const { buzzPostContent, buzzPostMetaData = '{}' } = buzzCreatePreReq ?? {};
  const path = [programId, AppHelper.UserContexts.LEARNER, buzzType].map(urlPart).join('/');
  const url = AppHelper.getApiUrl(`api/buzz/generateBuzzPostEntry/${path}`);
  let reply: ReservedPost;
  try {
    reply = readSaved<ReservedPost>(await expectReply(postJson(url)), 'buzzPostId');
  } catch (failure) {
    showFailure(CurrentLanguage.Language.buzz.errorWhileCreatingBuzz);
    throw failure;
  }
  BuzzPostItem.setPermissionsToBuzz(reply.userSkillRoleInfo);
  const user = AppHelper.getAppUser();
  const post = new BuzzPostItem({
    buzzPostId: Number(reply.buzzPostId),
    createdBy: user.userId,
    authorName: user.getFullName(),
    authorProfileImage: user.getUserProfileImage(),
    buzzPostContent,
    buzzPostMetaData,
  });
  // Read the level at once: other screens may replace the user's permissions at any time.
  return { post, postAt: currentLevel() };
}

const shareOptionsOf = (typeMeta: unknown): number[] =>
  readList(readRecord(readRecord(typeMeta).creation).allowedShareOptions);

/** The audiences that this kind of post allows; empty if unknown: then the user's permissions decide. */
async function loadShareOptions({ buzzCreatePreReq }: EditorParams): Promise<number[]> {
  const { typeMeta, buzzType = BuzzTypes.NORMAL } = buzzCreatePreReq ?? {};
  const known = shareOptionsOf(typeMeta);
  if (known.length > 0) return known;
  const types = await BuzzDataHelper.getBuzzPostTypes().catch(() => []);
  return shareOptionsOf((types.find((type) => type.buzzPostTypeId === buzzType) ?? types[0])?.typeMeta);
}

/** Null if the server refuses to list them: whoever may not see the list may still write to other people. */
async function loadOwnTeams(): Promise<PostTeam[] | null> {
  if (!AppHelper.isTeamsAvailable()) return [];
  try {
    return await BuzzDataHelper.getMyTeams();
  } catch (failure) {
    if (isNo(failure)) return null;
    throw failure;
  }
}

async function loadLists({ showOnlyTeams, buzzCreatePreReq }: EditorParams) {
  const skills = await BuzzDataHelper.getAllSkillsToCreatePost();
  const programs = new Map(
    skills
      .filter(({ programId }) => programId)
      .map(({ programId, programName }) => [programId, { programId, programName }] as const),
  );
  const { contextId, contextName = '' } = buzzCreatePreReq ?? {};
  return {
    programDetails: [...programs.values()],
    skillDetails: [...skills].sort((first, second) =>
      first.name.toLowerCase().localeCompare(second.name.toLowerCase()),
    ),
    teamsDetails: showOnlyTeams
      ? [{ teamId: Number(contextId) || 0, teamName: contextName }]
      : await loadOwnTeams(),
  };
}

/**
 * What became of a new post that was kept, if its last reply got lost: it may have been published, or saved as a
 * draft that its author has changed or published since.
 */
async function fateOf({ post, begunWith }: KeptPost): Promise<'open' | 'published' | 'replaced'> {
  // Until the server has answered, the editor can't open: it could replace what has been published.
  const stored = await askForDraft(new BuzzPostItem(post));
  const text = stored?.buzzPostContent ?? '';
  const isSame = text === Utilities.sanitizeForXSS(post.buzzPostContent ?? '');
  if (isSame && Number(stored?.status) === BuzzPostItem.BuzzPostStatus.PUBLISHED) return 'published';
  return !stored || isSame || begunWith.includes(text) ? 'open' : 'replaced';
}

async function loadPost(params: EditorParams, reserve: () => Promise<PostEntry>, kept?: KeptPost) {
  // Read the level before anything loads: other screens may replace the user's permissions in the meantime.
  const postAt = currentLevel();
  const { editBuzzPreReq } = params;
  const given = editBuzzPreReq?.buzzPostId ? editBuzzPreReq.buzzPost : undefined;
  // Load the draft again: its author may have saved a newer text on another device than the feed shows.
  const found = given && { ...given, ...(await fetchDraft(new BuzzPostItem(given))) };
  const stored = found && withOwnWrites(placeOfPost(params), found);
  const texts = [stored, given].map((post) => post?.buzzPostContent ?? '');
  const fate = kept && !given ? await fateOf(kept) : 'open';
  const held = fate !== 'published' && kept?.begunWith.includes(texts[0]) ? kept : undefined;
  const draft = held?.post ?? stored;
  const begunWith = held?.begunWith ?? texts;
  if (draft && (fate === 'replaced' || BuzzDataHelper.isDeleted(draft.buzzPostId))) {
    // A browser's Forward has opened a deleted draft's editor again, or its entry now holds another text: what is
    // written now goes into a new post.
    const entry = await reserve();
    const post = new BuzzPostItem({ ...draft, buzzPostId: entry.post.buzzPostId, attachments: [] });
    return { post, postAt, draft, begunWith, isKept: true };
  }
  const entry = draft ? { post: new BuzzPostItem(draft), postAt } : await reserve();
  return { ...entry, draft, begunWith, isKept: held !== undefined };
}

/** Everything that the editor needs before anybody can write in it. */
export async function loadEditor(
  params: EditorParams,
  reserve: () => Promise<PostEntry>,
  kept?: KeptPost,
): Promise<EditorStart> {
  const { buzzCreatePreReq: origin = {}, showOnlyTeams } = params;
  const [{ post, postAt, draft, begunWith, isKept }, allowedShareOptions, lists] = await Promise.all([
    loadPost(params, reserve, kept),
    loadShareOptions(params),
    loadLists(params),
  ]);
  const { SPECIFIC_PROGRAM, SPECIFIC_TEAM } = BuzzPostItem.ShareTypes;
  const skillIds = lists.skillDetails.map(({ skillId }) => skillId);
  const usual = allowedShareOptions[0] ?? (postAt || SPECIFIC_PROGRAM);
  let audience = draft
    ? audienceOfDraft(draft)
    : audienceOfNewPost({ ...origin, shareType: origin.buzzPostShareType }, usual, skillIds);
  const isForTeam = audience.shareType === SPECIFIC_TEAM && audience.contextId !== 0;
  const ownTeam = { teamId: audience.contextId, teamName: draft?.contextName || origin.contextName || '' };
  const teamsDetails = lists.teamsDetails ?? (isForTeam ? [ownTeam] : []);
  const isOwnTeam = teamsDetails.some(({ teamId }) => Number(teamId) === Number(audience.contextId));
  if (showOnlyTeams) {
    audience = { ...chooseShareType(SPECIFIC_TEAM, 0), contextId: teamsDetails[0].teamId };
  } else if (audience.shareType === SPECIFIC_TEAM && !isOwnTeam) {
    // Its author has left the team since: a post to it would be refused.
    audience = { ...audience, contextId: 0 };
  }
  const hasTeams = AppHelper.isTeamsAvailable();
  const permissions = getBuzzSharePermissions({ ...params, allowedShareOptions, postAt, hasTeams });
  const shareTypes = BuzzPostItem.shareTypeDropdownData(permissions).filter(({ shouldShow }) => shouldShow);
  // The proposed audience may be one that this author isn't allowed to write to: let them choose another one.
  if (!draft && !params.hideDropDown && !shareTypes.some(({ id }) => id === audience.shareType)) {
    audience = { shareType: null, contextId: 0, audiences: [] };
  }
  return { post, begunWith, isKept, audience, shareTypes, ...lists, teamsDetails };
}
