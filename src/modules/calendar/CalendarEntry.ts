/** One dated item of the calendar. The server's own fields stay on it: a pressed entry becomes a module. */
export interface CalendarEntry {
  /** A journey's item has its journey's id before its own: "12_7". */
  moduleId: number | string;
  /** One of `Module.ModuleTypes`. */
  moduleType: number;
  moduleName?: string;
  moduleDescription?: string;
  moduleDate: Date;
  startDate?: Date;
  endDate?: Date;
  batchInfo?: { batchName?: string; batchStartDate?: string; batchEndDate?: string } | null;
  skillName?: string;
  /** Whose it is, in a calendar of several people. */
  userId?: number;
  userFullName?: string;
  /** JSON text: when a session takes place. */
  metaInformation?: string;
  /** Open to enrolment. */
  isUpcomingModule: boolean;
  isTrainingWorkflow?: boolean;
  isDripJourneyElement?: boolean;
  /** On the single days of an entry that spans several. */
  startDateText?: string;
  endDateText?: string;
}

/** Entries by local day, "2026-03-05". */
export type CalendarDayMap = ReadonlyMap<string, readonly CalendarEntry[]>;

/** Both ends as texts in UTC. */
export interface CalendarDateRange {
  startDate: string;
  endDate: string;
}

/** A choice of the filter bar, or of the second list that a manager's choices open. */
export interface CalendarFilterOption {
  id: string;
  display: string;
  managerTypeId?: number;
  isAllReportees?: boolean;
  userId?: number;
  userName?: string;
}
