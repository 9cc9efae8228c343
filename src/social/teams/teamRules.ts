import { readList, readRecord } from '../../core/lib/readValues';
import { ShareTypes } from '../../models/buzz/buzzTypes';
import { LearningTeam, type TeamMember } from './LearningTeam';

const { TeamMemberRole, TeamMemberStatus, TeamTypes } = LearningTeam;

/** The buttons at the bottom of a team's page. */
export type TeamAction = 'talk' | 'answerInvitation' | 'wait' | 'askAgain' | 'ask' | null;

/** An owner belongs to the team whatever their status. */
export const isInTeam = ({ memberRole, memberStatus }: TeamMember) =>
  memberRole === TeamMemberRole.OWNER || memberStatus === TeamMemberStatus.ENROLLED;

interface Viewer {
  memberRole: number | undefined;
  memberStatus: number;
  canUpdateTeam: boolean;
}

export function getTeamAction({ memberRole, memberStatus, canUpdateTeam }: Viewer): TeamAction {
  if (isInTeam({ memberRole, memberStatus })) return 'talk';
  if (!canUpdateTeam) return null;
  switch (memberStatus) {
    case TeamMemberStatus.INVITED:
      return 'answerInvitation';
    case TeamMemberStatus.REQUESTED:
      return 'wait';
    case TeamMemberStatus.REJECTED:
      return 'askAgain';
    default:
      return 'ask';
  }
}

export const isUpdatable = (teamType: number | undefined) => teamType !== TeamTypes.TYPE2;

/** Compares by character codes; missing values come last. */
function compare<Value extends string | number>(one?: Value | null, other?: Value | null): number {
  if (one === other) return 0;
  if (one == null) return 1;
  if (other == null) return -1;
  return one < other ? -1 : 1;
}

/** The members that somebody may see, owners first. */
export const listMembers = (members: TeamMember[], isOwner: boolean): TeamMember[] =>
  members
    .filter(({ memberStatus }) =>
      isOwner ? memberStatus !== TeamMemberStatus.REQUESTED : memberStatus === TeamMemberStatus.ENROLLED,
    )
    .sort(
      (one, other) =>
        compare(one.memberRole, other.memberRole) || compare(one.userFullName, other.userFullName),
    );

/** Whether posts of this kind may go to a team: yes, unless their settings allow only other audiences. */
export function canAddBuzz(typeMeta: string | undefined): boolean {
  const allowed = readList<number>(readRecord(readRecord(typeMeta).creation).allowedShareOptions);
  return allowed.length === 0 || allowed.includes(ShareTypes.SPECIFIC_TEAM);
}
