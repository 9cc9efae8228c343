/** One dated item of the calendar. It keeps the server's own fields, because a press opens it as a module. */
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
  /** The person whose entry this is, in a calendar of several people. */
  userId?: number;
  userFullName?: string;
  /** JSON text that says when a session takes place. */
  metaInformation?: string;
  /** Whether the learner can still enrol in it. */
  isUpcomingModule: boolean;
  isTrainingWorkflow?: boolean;
  isDripJourneyElement?: boolean;
  /** Set on each day of an entry that spans several: "Onwards", "Whole Day" or "Till". */
  startDateText?: string;
  endDateText?: string;
}

/** Entries by local day, "2026-03-05". */
export type CalendarDayMap = ReadonlyMap<string, readonly CalendarEntry[]>;

/** Both ends as ISO texts in UTC. */
export interface CalendarDateRange {
  startDate: string;
  endDate: string;
}

/** A choice of the calendar's first filter, or of the second one, which lists a manager's people. */
export interface CalendarFilterOption {
  id: string;
  display: string;
  managerTypeId?: number;
  isAllReportees?: boolean;
  userId?: number;
  userName?: string;
}
