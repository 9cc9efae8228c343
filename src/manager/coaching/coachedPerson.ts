/** Somebody who is coached, as the screens that open a coaching know them. */
export interface CoachedPerson {
  userId: number;
  userName: string;
  userImageUrl?: string;
  [field: string]: any;
}

export interface KpiSummary {
  metricScore?: number | string | null;
  [field: string]: any;
}
