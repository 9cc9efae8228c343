export interface Organisation {
  /** The tenant identifier. */
  dbPointer: string;
  name: string;
  /** Host of the organisation's web address, as people type it. */
  host: string;
  segment: 'Corporate' | 'K12';
  colour: string;
  /** Has an edition of its own, which the app switches to when the address is entered. */
  hasEdition: boolean;
  /** How the app sends passwords: 1 as typed, 5 encrypted. */
  authManager: number;
  languages: string[];
}

export const organisations: Organisation[] = [
  {
    dbPointer: 'Nordwind',
    name: 'Nordwind Energy',
    host: 'learn.nordwind.example',
    segment: 'Corporate',
    colour: '#0B6E8F',
    hasEdition: false,
    authManager: 1,
    languages: ['en', 'fr', 'ar'],
  },
  {
    dbPointer: 'Fjordpost',
    name: 'Fjordpost',
    host: 'fjordpost.example',
    segment: 'Corporate',
    colour: '#B4412E',
    hasEdition: false,
    authManager: 1,
    languages: ['en'],
  },
  {
    dbPointer: 'AuroraHotels',
    name: 'Aurora Hotels',
    host: 'academy.aurora.example',
    segment: 'Corporate',
    colour: '#6B3FA0',
    hasEdition: true,
    authManager: 5,
    languages: ['en', 'fr'],
  },
  {
    dbPointer: 'Lindenhof',
    name: 'Lindenhof School',
    host: 'lindenhof.example',
    segment: 'K12',
    colour: '#2F7D4F',
    hasEdition: false,
    authManager: 1,
    languages: ['en'],
  },
];

export function organisationOf(dbPointer: string): Organisation | undefined {
  return organisations.find((one) => one.dbPointer.toLowerCase() === dbPointer.toLowerCase());
}
