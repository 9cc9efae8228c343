import type { Activity } from './activities.ts';
import type { Motif } from './covers.ts';

export const ModuleType = { SELFPACED: 1, LIVE: 2, MOOC: 3, CLASSROOM: 4 } as const;

export interface Batch {
  batchId: number;
  name: string;
  /** Days from today, at 9 in the morning; without it, the date is not settled yet. */
  startsIn?: number;
  days: number;
  place: string;
}

/** Who holds a live session, as the app numbers them. */
export const LiveProvider = {
  CLASSIC: 50_000,
  ZOOM: 50_001,
  EVENT: 50_002,
  TEAMS: 50_003,
  MEET: 50_005,
} as const;
export type LiveProvider = (typeof LiveProvider)[keyof typeof LiveProvider];

export interface Module {
  moduleId: number;
  skillId: number;
  /** Further skills that the module counts for. */
  otherSkills?: number[];
  moduleType: number;
  name: string;
  description: string;
  motif: Motif;
  activities: Activity[];
  publishedDaysAgo: number;
  dueInDays?: number;
  /** Closes for good once it is overdue. */
  isDueLocked?: boolean;
  /** Nobody may open it for now. */
  isClosed?: boolean;
  /** For live sessions: days from today and minutes. One on day 0 has just begun. */
  session?: { startsIn: number; minutes: number; provider?: LiveProvider };
  batches?: Batch[];
  prerequisites?: number[];
  price?: number;
  version?: number;
  /** Number of a theme: its videos begin the module and celebrate each completed activity. */
  theme?: number;
  /** For an older version: the id of the newest one. People can open the older one only from there. */
  versionOf?: number;
  authorId?: number;
  /** Somebody has to agree before a learner is enrolled. */
  needsApproval?: boolean;
  /** Learners can enrol only from a journey. */
  isLockedInJourney?: boolean;
  isSequence?: boolean;
  /** Nobody has begun this module when the server starts. */
  isNew?: boolean;
  /** Holds one activity of each kind. Only people named in `startingProgress` are enrolled. */
  isSampler?: boolean;
  provider?: { partnerId: number; name: string; url: string };
}
