import { sharedHeader } from '../../shell/navigation/headers/sharedHeader';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import { MaxedSingleWidgetViewKeys } from '../../shell/widgets/MaxedSingleWidgetViewKeys';
import { teamFormHeader } from './headers';
import type { LearningTeam, TeamMember } from './LearningTeam';
import { notificationHandlers } from './notificationHandlers';
import type { TeamItem } from './PickerRow';

declare module '../../shell/routes' {
  interface Routes {
    /** Invites people to `teamData`. With `onSuccess`, it only returns the chosen people and `teams`. */
    ADD_TEAM_MEMBERS_SCREEN: {
      teamData?: LearningTeam | null;
      /** Called once the invitations are sent. */
      onChangeMembers?: () => void;
      onSuccess?: (userIds: number[], teamIds: number[]) => void;
      teams?: TeamItem[];
      /** Leaves the number out of the button's title. */
      title?: string;
    };
    ADD_TEAM_VIEW: {
      /** The team to change; without it, a new one is made. */
      teamData?: LearningTeam;
      onUpdate?: () => void;
      onTeamCreated?: (team: {
        name: string;
        teamId: number;
        teamImageUrl: string;
        description: string;
      }) => void;
    };
    TEAMS_TAB_TRIGGER: {
      /** The list to show, `MY_TEAMS_VIEW` or `OTHER_TEAMS_VIEW`. */
      screen?: string;
      /** Keeps the number in the list's tab. */
      merge?: boolean;
    };
    TEAM_VIEW: {
      title: string;
      teamId: number;
      isTeamOwner?: boolean;
      /** The caller knows only the id and the title: the page loads the rest. */
      isFromNotification?: boolean;
      requestReceived?: boolean;
      teamMembersCount?: number;
      canUpdateTeam?: boolean;
      description?: string | null;
      teamImageUrl?: string | null;
      teamType?: number;
      isDisabled?: boolean;
      teamOwnerId?: number;
      /** The signed-in user's own membership. */
      memberDetails?: TeamMember[];
      /** Called when the team has changed, or the signed-in user has left it. */
      onUpdate?: () => void;
    };
  }
}

declare module '../../core/events/events' {
  interface Events {
    'teams:changed': [];
    /** The user was invited to a team, or a request to join was answered or sent from a list of teams. */
    'teams:answered': [];
  }
}

const loadTeamsList = async () => (await import('./TeamsListView')).TeamsListView;

/** Learning teams, their members and their feed (`isLearningTeamsEnabled`). */
export const teams: Feature = {
  screens: {
    ADD_TEAM_MEMBERS_SCREEN: {
      isColumn: true,
      load: async () => (await import('./AddTeamMemberView')).AddTeamMemberView,
      header: stackHeader({ text: ({ team }) => team.addMembers }),
    },
    ADD_TEAM_VIEW: {
      load: async () => (await import('./AddTeamView')).AddTeamView,
      header: teamFormHeader,
      getId: ({ params }) => String(params?.teamData?.teamId ?? 'new'),
    },
    TEAM_VIEW: {
      isColumn: true,
      load: async () => (await import('./TeamView')).TeamView,
      header: sharedHeader,
      getId: ({ params }) => String(params?.teamId),
    },
  },
  mainTabs: {
    TEAMS_TAB_TRIGGER: {
      isColumn: true,
      load: loadTeamsList,
      order: 50,
      label: ({ terms }) => terms.teams,
      icon: { focused: 'teamsFilled', unfocused: 'teamsUnfilled' },
      uniqueId: '1705993130267',
    },
  },
  fullScreenWidgets: {
    [MaxedSingleWidgetViewKeys.MY_TEAMS]: { load: loadTeamsList, props: { showOnlyMyTeams: true } },
  },
  notificationHandlers,
};
