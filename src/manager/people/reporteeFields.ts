import { containsText } from '../../core/lib/containsText';
import { readRecord } from '../../core/lib/readValues';
import { User } from '../../models/user/User';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import type { EnrollableReportee } from '../ReporteeEnrollmentAPIHelper';

const USER_NAME = 'userName';
const FULL_NAME = 'userFullName';

/** The fields that the organisation has chosen for lists of people. */
const shownFields = () =>
  (User.getUserSearchWidgetConfig() ?? []).map(({ key, name }) => ({ key, name: String(name ?? key) }));

function fieldOf({ userFields }: EnrollableReportee, name: string) {
  const wanted = name.toLowerCase();
  return userFields?.find(({ fieldName }) => fieldName?.toLowerCase() === wanted)?.fieldValue;
}

function readValue(reportee: EnrollableReportee, key: string): string {
  if (key === FULL_NAME) {
    return `${reportee.userFirstName ?? ''} ${reportee.userLastName ?? ''}`.trim();
  }
  const own = readRecord(reportee)[key];
  return String(own || fieldOf(reportee, key) || fieldOf(reportee, key.replaceAll('_', ' ')) || '');
}

export const reporteeLines = (reportee: EnrollableReportee) =>
  shownFields().map(({ key, name }) => ({ key, name, value: readValue(reportee, key) || '-' }));

/** A filter for each of these fields except the names, with the values that the reportees have. */
export function mapFilters(reportees: EnrollableReportee[]): FilterCategory[] {
  return shownFields()
    .filter(({ key }) => key !== USER_NAME && key !== FULL_NAME)
    .flatMap(({ key, name }) => {
      const options = new Map<string, FilterCategory['options'][number]>();
      for (const [value, reportee] of reportees.entries()) {
        const label = readValue(reportee, key);
        if (label && !options.has(label)) options.set(label, { label, value, isSelected: false });
      }
      return options.size > 0 ? [{ key, fieldName: name, options: [...options.values()] }] : [];
    });
}

/** The reportees whose first name or user name contains the text, and who match each filter in use. */
export function filterReportees(
  reportees: EnrollableReportee[],
  searchText: string,
  categories: FilterCategory[],
): EnrollableReportee[] {
  const chosen = categories.flatMap(({ key, options }) => {
    const labels = options.filter(({ isSelected }) => isSelected).map(({ label }) => label);
    return labels.length > 0 ? [{ key, labels }] : [];
  });
  return reportees.filter(
    (reportee) =>
      [reportee.userName, reportee.userFirstName].some((name) => containsText(name, searchText)) &&
      chosen.every(({ key, labels }) => labels.includes(readValue(reportee, key))),
  );
}
