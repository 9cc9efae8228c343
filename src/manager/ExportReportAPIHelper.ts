import { AppHelper } from '../core/AppHelper';
import { DateFormatHelper } from '../core/dates/DateFormatHelper';
import { monotonicTime } from '../core/dates/measuredTime';
import { reportFiles, type SavedReport } from '../core/files/reportFiles';
import { SimpleFileHelper } from '../core/files/SimpleFileHelper';
import { joinMembers } from '../core/lib/joinMembers';
import { forThisSession } from '../core/requests/forThisSession';
import { getJson, postJson } from '../core/requests/request';
import type { FilterCategory } from '../ui/filters/FilterCategory';
import { buildArtefactQueryParams } from './buildArtefactQueryParams';

const ConversionStatus = { NOT_STARTED: 1, IN_PROGRESS: 2, COMPLETED: 3, ERROR: 4 } as const;

/** How far the server has come with a report. */
export interface ExportProcessResponse {
  exportStatus: number;
  exportToken?: string;
  /** Only set once the report is completed. */
  fileUrl?: string;
  errorMessage?: string;
}
export const ExportProcessResponse = { ConversionStatus };

const PAUSE = 2000;
const LONGEST = 10 * 60_000;

const pause = () => new Promise((resolve) => setTimeout(resolve, PAUSE));

const addressOf = (service: 'ANALYTICS' | 'ANALYTICS_DOT_NET_5', path: string, query: object) =>
  AppHelper.getMicroServiceUrl(
    AppHelper.MicroServiceTypes[service],
    `${path}?${new URLSearchParams(query as Record<string, string>)}`,
  );

/** Downloads of reports. The server needs a while to build one: these wait, then save the file. */
export const ExportReportAPIHelper = joinMembers(reportFiles, {
  async downloadLearnerModuleAnalytics(userId: number): Promise<SavedReport> {
    const query = {
      userId,
      fetchTotalCount: true,
      fetchModuleSpecificDetails: true,
      fetchAssesmentDetail: true,
      fetchAssesmentResult: true,
      fetchCompletionDetails: true,
      fetchIltDetails: true,
      isLearnerLevelReport: true,
      includeInActiveUsers: true,
      timeZoneOffsetInMins: new Date().getTimezoneOffset(),
      isReport: true,
      userName: AppHelper.getAppUser().userName,
      V: Date.now(),
    };
    const started = await postJson<ExportProcessResponse | null>(
      addressOf('ANALYTICS', 'api/analytics/downloadLearnerModuleAnalytics', query),
      {
        workSheetName: 'Completion Ratio Details',
        fileName: `Learner-Module-Analytics-${DateFormatHelper.formatDate(undefined, 'MM-DD-YYYY')}.xlsx`,
        summary: { 'Completion analytics For all users': '' },
      },
    );
    return ExportReportAPIHelper.checkAndTrackExportStatus(started);
  },

  async downloadArtefactModuleAnalytics(
    userId: number,
    filterCategories: FilterCategory[] = [],
  ): Promise<SavedReport> {
    const query = buildArtefactQueryParams(userId, 0, filterCategories, true);
    const started = await postJson<ExportProcessResponse | null>(
      addressOf('ANALYTICS_DOT_NET_5', 'artifactByUsers/summary', query),
      { fileName: 'Learner-Artifact-Analytics.xlsx', workSheetName: 'Learner Artefact report', summary: {} },
    );
    return ExportReportAPIHelper.checkAndTrackExportStatus(started);
  },

  /** Waits for the report and saves it. Rejects when the server fails, or needs more than ten minutes. */
  async checkAndTrackExportStatus(started: ExportProcessResponse | null): Promise<SavedReport> {
    const end = monotonicTime() + LONGEST;
    let { exportStatus, exportToken, fileUrl, errorMessage }: Partial<ExportProcessResponse> = started ?? {};
    while (exportStatus === ConversionStatus.NOT_STARTED || exportStatus === ConversionStatus.IN_PROGRESS) {
      await forThisSession(pause());
      if (monotonicTime() > end) throw new Error('The report takes too long');
      const reply = await getJson<ExportProcessResponse | null>(
        addressOf('ANALYTICS', 'api/analytics/getExportTokenStatus', { exportToken }),
      );
      ({ exportStatus, exportToken, fileUrl, errorMessage } = reply ?? {});
    }
    if (exportStatus !== ConversionStatus.COMPLETED || !fileUrl) {
      throw new Error(errorMessage || 'The server gave no report');
    }
    return ExportReportAPIHelper.downloadExcelFileFromUrl(
      SimpleFileHelper.getFileNameFromPath(fileUrl),
      fileUrl,
    );
  },
});
