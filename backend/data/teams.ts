import { seeded } from '../seeded.ts';
import { type Account, accounts } from './accounts.ts';
import type { Motif } from './covers.ts';

/** What a person is in a team, as the app numbers it. */
export const MemberStatus = { INVITED: 1, ENROLLED: 2, REJECTED: 3, REQUESTED: 5 } as const;

/** Teams of type ORGANISATION can't be changed in the app. */
export const TeamType = { OWN: 1, ORGANISATION: 2 } as const;

export interface Member {
  userId: number;
  status: number;
  /** Message of somebody who asks to join. */
  note?: string;
}

export interface Team {
  teamId: number;
  teamName: string;
  teamDescription: string;
  ownerId: number;
  teamType: number;
  isDisabled: boolean;
  /** A motif to draw, or a picture that was uploaded. */
  picture: Motif | { extension: string; content: Buffer } | null;
  /** Counts its pictures, so that a new one gets a new address. */
  pictureNumber: number;
  members: Member[];
}

interface More {
  invited?: string;
  asking?: Record<string, string>;
  refused?: string;
  isDisabled?: boolean;
  teamType?: number;
}

type Row = [name: string, picture: Motif, members: string, description: string, more?: More];

// The first of the members owns the team.
const rows: Row[] = [
  [
    'Offshore crew North',
    'wave',
    'jonas mila kofi ingrid wei lars',
    'Who sails when, what is broken, and who brings the soup.',
  ],
  ['Trainers', 'talk', 'sofia jonas', 'We share slides, stories and what went wrong in class.'],
  [
    'Blade repair circle',
    'tools',
    'mila kofi wei',
    'Cracks, resin and cold fingers: we look at one repair a week and learn from it. Bring pictures, the sharper the better.',
    {
      invited: 'lars',
      asking: { rosa: 'I plan your repairs and would like to understand them.', timo: '' },
      refused: 'pavel',
    },
  ],
  [
    'First aiders',
    'heart',
    'kofi mila ana olga',
    'For everybody with a first aid certificate, and those who want one.',
    { asking: { ingrid: 'My certificate runs out soon.' } },
  ],
  [
    'Safety walk',
    'shield',
    'jonas ana pavel',
    'Once a month we walk through one site and write down what could hurt somebody.',
    { invited: 'mila rosa' },
  ],
  [
    'Storm watch',
    'chart',
    'jonas mila kofi lars',
    'Planning for rough weather. On hold for now.',
    { isDisabled: true },
  ],
  [
    'Everybody at Nordwind',
    'people',
    'henrik mila jonas sofia noor tariq elif ana pavel lukas yara kofi ingrid wei lars rosa timo nadia olga',
    'News for the whole company.',
    { teamType: TeamType.ORGANISATION },
  ],
  ['Gearbox talk', 'bolt', 'wei timo', 'For people who hear a bearing before they see it.'],
  ['Weather watchers', 'globe', 'olga lars rosa', 'Tomorrow’s wind, and why yesterday’s forecast was wrong.'],
  [
    'Cooking on board',
    'flame',
    'ana lukas yara',
    'Two burners, eight people, ninety minutes.',
    { refused: 'mila' },
  ],
  [
    'Cranes and lifting',
    'tools',
    'pavel tariq',
    'Signals, slings and slow hands.',
    { invited: 'kofi', asking: { mila: 'I start on the new crane next month.' } },
  ],
  ['Reading hour', 'book', 'elif rosa', 'One article a month, one cup of tea.', { invited: 'wei' }],
];

const names = (list = '') => list.split(' ').filter(Boolean);

function createTeams(): Team[] {
  const idOf = (userName: string) => accounts.now.find((one) => one.userName === userName)!.userId;
  const members = (list: string | undefined, status: number) =>
    names(list).map((userName): Member => ({ userId: idOf(userName), status }));
  return rows.map(([teamName, picture, enrolled, teamDescription, more = {}], index) => ({
    teamId: index + 1,
    teamName,
    teamDescription,
    ownerId: idOf(names(enrolled)[0]),
    teamType: more.teamType ?? TeamType.OWN,
    isDisabled: more.isDisabled ?? false,
    picture,
    pictureNumber: 0,
    members: [
      ...members(enrolled, MemberStatus.ENROLLED),
      ...members(more.invited, MemberStatus.INVITED),
      ...members(more.refused, MemberStatus.REJECTED),
      ...Object.entries(more.asking ?? {}).map(([userName, note]) => ({
        userId: idOf(userName),
        status: MemberStatus.REQUESTED,
        note,
      })),
    ],
  }));
}

export const teams = seeded(createTeams);

export const memberOf = ({ members }: Team, userId: number) => members.find((one) => one.userId === userId);

/** Ids and names of the teams that somebody is a member of. */
export const teamNamesOf = ({ userId }: Account) =>
  teams.now
    .filter((team) => memberOf(team, userId)?.status === MemberStatus.ENROLLED)
    .map(({ teamId, teamName }) => ({ teamId, teamName }));
