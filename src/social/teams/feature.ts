import { sharedHeader } from '../../shell/navigation/headers/sharedHeader';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import { teamFormHeader } from './headers';
import { notificationHandlers } from './notificationHandlers';

declare module '../../shell/routes' {
  interface Routes {
    TEAM_VIEW: {
      title: string;
      teamId: number;
      isTeamOwner?: boolean;
      requestReceived?: boolean;
      isFromNotification?: boolean;
      [field: string]: any;
    };
  }
}

export const teams: Feature = {
  screens: {
    ADD_TEAM_MEMBERS_SCREEN: { header: stackHeader({ text: ({ team }) => team.addMembers }) },
    ADD_TEAM_VIEW: { header: teamFormHeader },
    TEAM_VIEW: { header: sharedHeader },
  },
  mainTabs: {
    TEAMS_TAB_TRIGGER: {
      order: 50,
      label: ({ terms }) => terms.teams,
      icon: { focused: 'teamsFilled', unfocused: 'teamsUnfilled' },
      uniqueId: '1705993130267',
    },
  },
  notificationHandlers,
};
