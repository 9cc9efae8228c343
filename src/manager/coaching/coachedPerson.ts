/** Somebody who is coached, as the screens that open a coaching know them. */
export interface CoachedPerson {
  userId: number;
  userName: string;
  userFullName?: string;
  userImageUrl?: string;
}

export interface KpiSummary {
  metricScore?: number | string | null;
}
