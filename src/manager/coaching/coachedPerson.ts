/** The person who is coached, as given by the screen that opens the coaching. */
export interface CoachedPerson {
  userId: number;
  userName: string;
  userFullName?: string;
  userImageUrl?: string;
}

export interface KpiSummary {
  metricScore?: number | string | null;
}
