import { BuzzPostItem, type BuzzPostRecord } from '../../../models/buzz/BuzzPostItem';

const {
  ALL,
  SPECIFIC,
  SPECIFIC_AUDIENCE,
  SPECIFIC_CONTEXT,
  SPECIFIC_MODULE,
  SPECIFIC_PROGRAM,
  SPECIFIC_TEAM,
} = BuzzPostItem.ShareTypes;

/** Whom a post is for. */
export interface Audience {
  /** One of `ShareTypes`; null until the author has chosen one. */
  shareType: number | null;
  /** The skill, team, module or program; 0 for none. */
  contextId: number;
  /** The chosen people, by their ids. */
  audiences: number[];
}

export interface SharingRights {
  /** What the kind of post allows; an empty list leaves it to the user's own rights. */
  allowedShareOptions: number[];
  /** The level at which the user may post: a program or a skill. */
  postAt?: number;
  hasTeams: boolean;
  /** The route's params, from here on. */
  showOnlyTeams?: boolean;
  hideTeamDropDown?: boolean;
  hideSkillDropDown?: boolean;
  hideSpecificUsersDropDown?: boolean;
  isModuleCompletion?: boolean;
}

/** Which audiences to offer, by the names of their share types. */
export function getBuzzSharePermissions(rights: SharingRights) {
  const { allowedShareOptions: allowed, postAt, hasTeams } = rights;
  const isOpen = allowed.length === 0;
  const isShareTypeAllowed = (type: number, byRight: boolean) => (isOpen ? byRight : allowed.includes(type));
  const canPostToTeam = hasTeams && isShareTypeAllowed(SPECIFIC_TEAM, true);
  if (rights.showOnlyTeams) return { SPECIFIC_TEAM: canPostToTeam };

  const mayPostToProgram = !postAt || postAt === SPECIFIC_PROGRAM;
  const mayPostToSkill = postAt === SPECIFIC_PROGRAM || postAt === SPECIFIC_CONTEXT;
  const canPostToProgram = isShareTypeAllowed(SPECIFIC_PROGRAM, mayPostToProgram);
  const canPostToSkill =
    isShareTypeAllowed(SPECIFIC_CONTEXT, mayPostToSkill) || (!isOpen && Boolean(rights.hideTeamDropDown));
  return {
    ALL: isShareTypeAllowed(ALL, false),
    SPECIFIC_PROGRAM: canPostToProgram,
    SPECIFIC_AUDIENCE: canPostToProgram && isShareTypeAllowed(SPECIFIC_AUDIENCE, mayPostToProgram),
    SPECIFIC_CONTEXT: canPostToSkill && !rights.hideSkillDropDown,
    SPECIFIC_TEAM: canPostToTeam && !rights.hideTeamDropDown,
    SPECIFIC: isShareTypeAllowed(SPECIFIC, false) && !rights.hideSpecificUsersDropDown,
    SPECIFIC_MODULE: Boolean(rights.isModuleCompletion),
  };
}

/** Where a new post is written from, according to the route's params. */
export interface PostOrigin {
  contextId?: number | string;
  contextName?: string | null;
  shareType?: number;
}

export function audienceOfNewPost(origin: PostOrigin, usual: number, skillIds: number[]): Audience {
  const shareType = origin.shareType || usual;
  const given = Number(origin.contextId) || 0;
  const isPlace = shareType === SPECIFIC_TEAM || shareType === SPECIFIC_MODULE || origin.contextName != null;
  if (shareType === SPECIFIC) return { shareType, contextId: 0, audiences: given ? [given] : [] };
  const contextId = isPlace ? given : 0;
  const isAnySkill = shareType === SPECIFIC_CONTEXT && !contextId;
  return { shareType, contextId: isAnySkill ? (skillIds[0] ?? 0) : contextId, audiences: [] };
}

export function audienceOfDraft(draft: BuzzPostRecord): Audience {
  const { buzzPostShareType, buzzPostContextId, audiences } = new BuzzPostItem(draft);
  // A shared item is stored as a draft of this type before its author has chosen an audience.
  const isOpen = buzzPostShareType === SPECIFIC_PROGRAM && !buzzPostContextId;
  return { shareType: isOpen ? null : buzzPostShareType, contextId: buzzPostContextId, audiences };
}

/** Choosing another kind of audience drops whoever was chosen before. */
export const chooseShareType = (shareType: number, moduleId: number): Audience => ({
  shareType,
  contextId: shareType === SPECIFIC_MODULE ? moduleId : 0,
  audiences: [],
});

export function isComplete({ shareType, contextId, audiences }: Audience): boolean {
  if (shareType === ALL) return true;
  if (shareType === SPECIFIC_AUDIENCE || shareType === SPECIFIC) return audiences.length > 0;
  return shareType !== null && contextId !== 0;
}
