import { type Account, accountById } from './data/accounts.ts';
import { DRAFT, type Post, ShareType } from './data/feed.ts';
import { teamNamesOf } from './data/teams.ts';

export const isMember = (teamId: number | undefined, me: Account) =>
  teamNamesOf(me).some((team) => team.teamId === teamId);

function isMeantFor({ buzzPostShareType, buzzPostContextId, audiences = [] }: Post, me: Account): boolean {
  switch (buzzPostShareType) {
    case ShareType.TEAM:
      return isMember(buzzPostContextId, me);
    case ShareType.AUDIENCE:
    case ShareType.PEOPLE:
      return audiences.includes(me.userId);
    default:
      return true;
  }
}

/** Each organisation has a feed of its own. */
export const isColleague = ({ userId }: Post, me: Account) => accountById(userId)?.dbPointer === me.dbPointer;

export const canSee = (post: Post, me: Account) =>
  post.userId === me.userId || (post.status !== DRAFT && isColleague(post, me) && isMeantFor(post, me));
