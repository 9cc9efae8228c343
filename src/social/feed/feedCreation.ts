import { AppHelper } from '../../core/AppHelper';
import { readList, readRecord } from '../../core/lib/readValues';
import { ShareTypes } from '../../models/buzz/buzzTypes';
import { BuzzTypes } from '../../models/buzz/postTypes';
import type { BuzzRights } from './buzzRights';

export interface FeedHost {
  isInsideSkill?: boolean;
  isInsideTeam?: boolean;
  isInsideModule?: boolean;
  /** Set by screens that decide this themselves; otherwise the user's permissions count. */
  canAddBuzz?: boolean;
}

const { SPECIFIC_PROGRAM, SPECIFIC_CONTEXT, SPECIFIC_TEAM, SPECIFIC_MODULE } = ShareTypes;

/** The audience that a new post of this feed begins with. */
export function getBuzzPostShareType({ isInsideSkill, isInsideTeam, isInsideModule }: FeedHost): number {
  if (isInsideSkill) return SPECIFIC_CONTEXT;
  if (isInsideTeam) return SPECIFIC_TEAM;
  return isInsideModule ? SPECIFIC_MODULE : SPECIFIC_PROGRAM;
}

/** The audiences that this kind of post allows; empty if that is left to the user's own rights. */
const allowedBy = (typeMeta: string) =>
  readList<number>(readRecord(readRecord(typeMeta).creation).allowedShareOptions);

/** The share type for posts of this kind: the first one that the kind allows, or else the user's own. */
export const getBuzzShareTypeForUser = (typeMeta: string, { postAt }: BuzzRights): number | undefined =>
  allowedBy(typeMeta)[0] ?? postAt;

/** Whether the feed offers to write a post. */
export function canCreatePost(
  host: FeedHost,
  buzzType: number,
  typeMeta: string,
  rights: BuzzRights,
): boolean {
  if (AppHelper.getAppUser().isK12Segment() || buzzType !== BuzzTypes.NORMAL) return false;
  const own = getBuzzShareTypeForUser(typeMeta, rights);
  if (host.isInsideSkill && own !== SPECIFIC_PROGRAM && own !== SPECIFIC_CONTEXT) return false;
  const allowed = allowedBy(typeMeta);
  if (host.isInsideTeam && allowed.length > 0 && !allowed.includes(SPECIFIC_TEAM)) return false;
  return host.canAddBuzz ?? rights.canAddBuzz;
}
