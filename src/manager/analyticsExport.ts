import { SimpleFileHelper } from '../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import { readNumeric } from '../core/lib/readValues';
import { dateText } from '../models/dateText';
import { Module } from '../models/module/Module';
import { ExportReportAPIHelper } from './ExportReportAPIHelper';
import {
  type FieldValueReport,
  PeopleAnalyticsAPIHelper,
  type ReporteeReport,
} from './PeopleAnalyticsAPIHelper';

interface AssessmentDetail {
  activityName?: string;
  userScorePercentage?: number | null;
  result?: string | null;
  assessmentDetail?: unknown;
}

/** One person's progress in one module. Only reports about a single person have `assessmentDetails`. */
export interface ModuleReport {
  moduleName: string;
  moduleType?: number | string;
  moocCourseProviderName?: string | null;
  skillName?: string;
  completionLevel?: number | null;
  enrolledOn?: string | null;
  completedOn?: string | null;
  assessmentDetails?: AssessmentDetail[] | null;
  assessmentCount?: number | null;
  result?: string | null;
  assessmentScore?: number | null;
}

interface Column {
  fieldDisplayName: string;
  fieldName: string;
}

const DATE = 'MMM Do, YYYY [at] hh:mm A';
const NONE = '-';

const texts = () => CurrentLanguage.Language.peopleAnalytics;
const percent = (value: unknown) => `${Math.round(Number(value) || 0)}%`;
const share = (part: number, whole: number) => (part ? percent((part * 100) / whole) : '0%');
const columns = (rows: [string, string][]): Column[] =>
  rows.map(([fieldDisplayName, fieldName]) => ({ fieldDisplayName, fieldName }));

export const getReporteeExcelRows = (records: readonly ReporteeReport[]) =>
  records.map((record, index) => ({
    ...record,
    id: index + 1,
    participationPercent: share(record.participationCount, record.moduleCount),
    completionPercent: share(record.completionCount, record.moduleCount),
    passPercent: share(record.passCount, record.assesmentCount),
    averageScorePercentage: percent(record.averageScore),
  }));

export const getUDFExcelRows = (records: readonly FieldValueReport[]) =>
  records.map((record, index) => ({
    ...record,
    id: index + 1,
    participationPercent: percent(record.participationPercentage),
    completionPercent: percent(record.completionPercentage),
    passPercentage: percent(record.passPercentage),
    averageScorePercentage: percent(record.averageScore),
  }));

export function calculateCompletedOnStatus({ completedOn, completionLevel }: ModuleReport): string {
  const { inProgressText, notStartedText } = CurrentLanguage.Language.common;
  const date = dateText(completedOn, DATE);
  if (date && completionLevel === 100) return date;
  return completionLevel === 0 ? notStartedText : inProgressText;
}

function resultOf(details: AssessmentDetail[]): string {
  const { fail, failCount, pass, passAndFail, passCount } = texts();
  const countOf = (wanted: string) => details.filter(({ result }) => result === wanted).length;
  const passed = countOf('Pass');
  const failed = countOf('Fail');
  if (passed && failed) return fillTerms(passAndFail, { resultPass: passed, resultFail: failed });
  if (passed) return passed === 1 ? pass : fillTerms(passCount, { count: passed });
  if (failed) return failed === 1 ? fail : fillTerms(failCount, { count: failed });
  return NONE;
}

/** The server sends -1 when there is no score. */
const isScore = (score: unknown): score is number => typeof score === 'number' && score !== -1;

function assessmentsOf({ assessmentDetails, assessmentCount, result, assessmentScore }: ModuleReport) {
  if (!assessmentDetails) {
    return {
      assessments: assessmentCount || NONE,
      assessmentResult: result || NONE,
      average: isScore(assessmentScore) ? assessmentScore : 0,
    };
  }
  const assessmentResult = resultOf(assessmentDetails);
  const scores = assessmentDetails
    .filter(({ userScorePercentage }) => isScore(readNumeric(userScorePercentage)))
    .map((one) => (one.assessmentDetail === null ? 0 : Number(one.userScorePercentage)));
  const isTold = assessmentDetails.length === 1 || assessmentResult !== NONE;
  return {
    assessments: isTold ? assessmentDetails.length : NONE,
    assessmentResult,
    average: scores.length ? scores.reduce((sum, score) => sum + score, 0) / scores.length : 0,
  };
}

export const getIndividualUserReportExcelRows = (modules: readonly ModuleReport[]) =>
  modules.map((module, index) => {
    const { average, ...assessments } = assessmentsOf(module);
    return {
      ...module,
      ...assessments,
      id: index + 1,
      moduleTypeName: module.moocCourseProviderName || Module.getModuleTextByType(module.moduleType),
      completionLevel: percent(module.completionLevel),
      completedOn: calculateCompletedOnStatus(module),
      assessmentDetails: module.assessmentDetails ? JSON.stringify(module.assessmentDetails) : null,
      enrolledOn: dateText(module.enrolledOn, DATE, NONE),
      assessmentPercentage: average ? percent(average) : NONE,
    };
  });

const reporteeColumns = () => {
  const words = texts();
  return columns([
    [words.sNo, 'id'],
    [words.userId, 'userName'],
    [words.userName, 'userFullName'],
    [fillTerms(words.skills), 'skillCount'],
    [fillTerms(words.modules), 'moduleCount'],
    [words.participationPercentage, 'participationPercent'],
    [words.completionPercentageColumn, 'completionPercent'],
    [words.assessmentsColumn, 'assesmentCount'],
    [words.averageScorePercentage, 'averageScorePercentage'],
    [words.passPercentage.trim(), 'passPercent'],
  ]);
};

const fieldColumns = (fieldName: string) => {
  const words = texts();
  return columns([
    [words.sNo, 'id'],
    [fieldName, 'fieldValue'],
    [fillTerms(words.learners), 'userCount'],
    [fillTerms(words.skills), 'skillCount'],
    [fillTerms(words.modules), 'moduleCount'],
    [words.participationPercentage, 'participationPercent'],
    [words.completionPercentageColumn, 'completionPercent'],
    [words.assessmentsColumn, 'assesmentCount'],
    [words.passPercentage.trim(), 'passPercentage'],
  ]);
};

const moduleColumns = () => {
  const words = texts();
  const { filter } = CurrentLanguage.Language;
  return columns([
    [words.sNo, 'id'],
    [fillTerms(filter.skillName), 'skillName'],
    [fillTerms(filter.moduleName), 'moduleName'],
    [fillTerms(words.journeyName), 'journeyName'],
    [fillTerms(filter.moduleType), 'moduleTypeName'],
    [words.enrolledOnLabel, 'enrolledOn'],
    [words.completedOnStatus, 'completedOn'],
    [filter.completionLevel, 'completionLevel'],
    [words.assessmentsColumn, 'assessments'],
    [words.assessmentScorePercentage, 'assessmentPercentage'],
    [words.assessmentResult, 'assessmentResult'],
  ]);
};

/** Has the server build an Excel file from the rows, saves it on the device and opens it. */
async function exportRows(excelFields: Column[], data: object[], about: string, sheet: string, more = {}) {
  const { fileUrl } = await PeopleAnalyticsAPIHelper.exportPeopleAnalyticsReport({
    excelFields,
    data,
    summary: { Title: fillTerms(texts().enrollmentAndCompletionLabel, { userName: about }), ...more },
    workSheetName: `Drilldown-by-${sheet}`,
  });
  if (!fileUrl) throw new Error('The server gave no report');
  return ExportReportAPIHelper.downloadExcelFileFromUrl(
    SimpleFileHelper.getFileNameFromPath(fileUrl),
    fileUrl,
  );
}

export function exportReportees(records: readonly ReporteeReport[]) {
  const { directReportees, learnersLabel, myDirectReporteesLabel } = texts();
  return exportRows(reporteeColumns(), getReporteeExcelRows(records), learnersLabel, directReportees, {
    'Data context:': myDirectReporteesLabel,
  });
}

export const exportFieldValues = (records: readonly FieldValueReport[], fieldName: string) =>
  exportRows(fieldColumns(fieldName), getUDFExcelRows(records), fieldName, texts().everyOneUnderMe);

export const exportIndividualReport = (modules: readonly ModuleReport[], reporteeName: string) =>
  exportRows(
    moduleColumns(),
    getIndividualUserReportExcelRows(modules),
    reporteeName,
    texts().directReportees,
  );
