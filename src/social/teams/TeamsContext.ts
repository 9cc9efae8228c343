import { createContext } from 'react';
import { LearningTeam, type TeamMember } from './LearningTeam';

interface TeamsContextValue {
  teamData: LearningTeam;
  /** Whether the signed-in user owns the team. */
  isOwner: boolean;
  canUpdateTeam: boolean;
  teamId: number;
  teamCount: number;
  /** Whether there are more members to load. */
  hasMore: boolean;
  hasNextPageFailed: boolean;
  isPaginationLoading: boolean;
  /** Loads the next members. */
  changeOffset: () => void;
  retryNextPage: () => void;
  /** Loads the first members again, and the signed-in user's own status. */
  refreshMembers: () => void;
  /** The same with all members that are listed, so that people who are reading further down keep their place. */
  refreshMembersInPlace: () => void;
  /** All members, including those who aren't listed yet. */
  fetchEverybody: () => Promise<TeamMember[]>;
  isRefreshing: boolean;
  /** Call this once the server has removed a member. */
  onRemoveUser: (userId: number) => void;
  /** Sends the new status to the server; resolves to whether that has worked. */
  updateMemberStatus: (memberId: number, memberStatus: number) => Promise<boolean>;
  /** Reloads the lists of teams. */
  onUpdate?: () => void;
}

const nothing = () => undefined;

/** What a team's page shares with its tabs. */
export const TeamsContext = createContext<TeamsContextValue>({
  teamData: new LearningTeam(),
  isOwner: false,
  canUpdateTeam: false,
  teamId: 0,
  teamCount: 0,
  hasMore: false,
  hasNextPageFailed: false,
  isPaginationLoading: false,
  changeOffset: nothing,
  retryNextPage: nothing,
  refreshMembers: nothing,
  refreshMembersInPlace: nothing,
  fetchEverybody: async () => [],
  isRefreshing: false,
  onRemoveUser: nothing,
  updateMemberStatus: async () => false,
});
