import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readRecords } from '../../core/lib/readValues';

/** The state of a person's membership in a team. */
const TeamMemberStatus = { INVITED: 1, ENROLLED: 2, REJECTED: 3, UNENROLLED: 4, REQUESTED: 5 } as const;

const TeamMemberRole = { OWNER: 0, MEMBER: 1 } as const;

/** Teams of `TYPE2` can't be changed in the app. */
const TeamTypes = { TYPE1: 1, TYPE2: 2 } as const;

/** Which teams a list asks for. */
const MembershipStatus = { MY_TEAMS: 1, OTHER_TEAMS: 2 } as const;

export interface TeamMember {
  userId?: number;
  userFullName?: string;
  userName?: string;
  profilePic?: string | null;
  memberStatus?: number;
  memberRole?: number;
  /** The message of somebody who asks to join. */
  metadata_0?: string | null;
}

/** A new member, as the server expects it; replies have a `userId` instead of the `memberId`. */
export interface AddedMember {
  teamId: number;
  memberId: number;
  memberStatus: number;
  memberRole: number;
}

type AnyMember = TeamMember | AddedMember;

/** A team as the server sends it. */
export interface TeamRecord {
  teamId?: number;
  isDisabled?: boolean;
  teamName?: string;
  teamDescription?: string | null;
  teamImageUrl?: string | null;
  teamCreatedBy?: number;
  memberCollection?: AnyMember[] | null;
  packageAsUserList?: { userId: number }[] | null;
  teamType?: number;
  enrolledTeamMemberCount?: number;
  memberDetails?: TeamMember[] | null;
}

const isOf = (userId: number) => (member: AnyMember) => 'userId' in member && member.userId === userId;

/** A group of people with a chat and a feed of their own. */
export class LearningTeam {
  static TeamMemberStatus = TeamMemberStatus;
  static TeamMemberRole = TeamMemberRole;
  static TeamTypes = TeamTypes;
  static MembershipStatus = MembershipStatus;

  teamId?: number;
  isDisabled?: boolean;
  name?: string;
  description?: string | null;
  teamImageUrl?: string | null;
  teamOwnerId?: number;
  memberCollection: AnyMember[];
  /** The people who belong to the team already. */
  userList: { userId: number }[];
  teamType?: number;
  enrolledTeamMemberCount?: number;
  /** The signed-in user's own membership; empty without one. */
  memberDetails: TeamMember[];

  constructor(record: TeamRecord = {}) {
    this.teamId = record.teamId;
    this.isDisabled = record.isDisabled;
    this.name = record.teamName;
    this.description = record.teamDescription;
    this.teamImageUrl = record.teamImageUrl;
    this.teamOwnerId = record.teamCreatedBy;
    this.memberCollection = readRecords(record.memberCollection);
    this.userList = readRecords(record.packageAsUserList);
    this.teamType = record.teamType;
    this.enrolledTeamMemberCount = record.enrolledTeamMemberCount;
    this.memberDetails = readRecords(record.memberDetails);
  }

  isNew() {
    return this.teamId === 0;
  }
  setJourneyId(teamId: number) {
    this.teamId = teamId;
  }
  setName(name: string) {
    this.name = name;
  }
  getName() {
    return this.name;
  }
  setDescription(description: string) {
    this.description = description;
  }
  getDescription() {
    return this.description;
  }

  isAnyMembersInvited() {
    return this.memberCollection.length > 1;
  }
  addTeamMember(added: AnyMember | AnyMember[]) {
    this.memberCollection = this.memberCollection.concat(added);
  }
  removeTeamMember(userId: number) {
    const gone = this.memberCollection.find(isOf(userId));
    this.memberCollection = this.memberCollection.filter((member) => member !== gone);
  }
  setCurrentUserStatus(memberStatus: number, userId: number) {
    const changed = this.memberCollection.find(isOf(userId));
    this.memberCollection = this.memberCollection.map((member) =>
      member === changed ? { ...member, memberStatus } : member,
    );
  }

  getStatusForMember({ memberRole, memberStatus }: AnyMember): string {
    const { team } = CurrentLanguage.Language;
    if (memberRole === TeamMemberRole.OWNER) return team.owner;
    if (memberStatus === TeamMemberStatus.INVITED) return team.inviteSend;
    if (memberStatus === TeamMemberStatus.ENROLLED) return team.invitationAccepted;
    return memberStatus === TeamMemberStatus.REJECTED ? team.invitationRejected : '';
  }
}
