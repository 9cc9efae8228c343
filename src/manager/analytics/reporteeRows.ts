import { containsText } from '../../core/lib/containsText';
import type { ReporteeReport } from '../PeopleAnalyticsAPIHelper';

/** One person of a list. The record also has their profile fields, with field ids as keys. */
export type ReporteeRow = Pick<ReporteeReport, 'userId' | 'userName'> & Partial<ReporteeReport>;

interface ModuleOfPerson {
  userId: number;
  userName: string;
  completionPercentage: number;
}

/** Turns the server's records, one for each person and module, into one row for each person. */
export function groupByPerson(records: readonly ModuleOfPerson[]): ReporteeRow[] {
  const people = new Map<number, ReporteeRow & { moduleCount: number; completionCount: number }>();
  for (const record of records) {
    const { moduleCount = 0, completionCount = 0 } = people.get(record.userId) ?? {};
    people.set(record.userId, {
      ...record,
      moduleCount: moduleCount + 1,
      completionCount: completionCount + (Number(record.completionPercentage) === 100 ? 1 : 0),
    });
  }
  return [...people.values()].sort((one, other) => one.userId - other.userId);
}

/** The rows whose text contains `searchText`; all rows if that is empty. */
export function searchRows<Row>(
  rows: readonly Row[],
  searchText: string,
  textOf: (row: Row) => string | null | undefined,
): readonly Row[] {
  if (searchText === '') return rows;
  return rows.filter((row) => containsText(textOf(row), searchText));
}

export const completionOf = ({ completionCount, moduleCount }: Partial<ReporteeReport>) =>
  Number(moduleCount) > 0 ? Math.round((Number(completionCount ?? 0) * 100) / Number(moduleCount)) : 0;
