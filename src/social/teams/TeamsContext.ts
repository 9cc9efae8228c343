import { createContext } from 'react';
import { LearningTeam } from './LearningTeam';

interface TeamsContextValue {
  teamData: LearningTeam;
  /** Whether the signed-in user looks after the team. */
  isOwner: boolean;
  canUpdateTeam: boolean;
  teamId: number;
  teamCount: number;
  /** More members may come. */
  hasMore: boolean;
  hasNextPageFailed: boolean;
  isPaginationLoading: boolean;
  /** Loads the next members. */
  changeOffset: () => void;
  retryNextPage: () => void;
  /** Loads the members anew. */
  refreshMembers: () => void;
  isRefreshing: boolean;
  /** The server has taken this member out. */
  onRemoveUser: (userId: number) => void;
  /** Tells the server, and says whether it agreed. */
  updateMemberStatus: (memberId: number, memberStatus: number) => Promise<boolean>;
  /** Tells the list behind the page. */
  onUpdate?: () => void;
}

const nothing = () => undefined;

/** What a team's page hands to its tabs. */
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
  isRefreshing: false,
  onRemoveUser: nothing,
  updateMemberStatus: async () => false,
});
