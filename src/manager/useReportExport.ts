import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import type { Navigation } from '../core/Navigation';
import { showSnackbar } from '../core/notices';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { showFailureBriefly } from '../core/showFailure';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { showActionSheet } from '../media/pickers/showActionSheet';
import { withDownloadPermission } from '../media/viewers/downloadWithPermission';

interface ReportOption {
  name: string;
  save: () => Promise<unknown>;
  /** Replaces the usual message when the file may hold fewer rows than people expect. */
  doneText?: string;
}

/** Adds a download button for these reports to the screen's header; no button without reports. */
export function useReportExport(navigation: Navigation, reports: readonly ReportOption[]) {
  const isFocused = useIsFocused();
  const [isSaving, setIsSaving] = useState(false);

  const run = async ({ save, doneText }: ReportOption) => {
    const { reportDownloaded, reportDownloadFailed } = CurrentLanguage.Language.peopleAnalytics.alert;
    setIsSaving(true);
    try {
      await save();
      showSnackbar({ text: doneText ?? reportDownloaded, backgroundColor: CurrentTheme.Theme.SUCCESS });
    } catch {
      showFailureBriefly(reportDownloadFailed);
    } finally {
      setIsSaving(false);
    }
  };
  const choose = useEffectEvent(() => {
    const { common, header } = CurrentLanguage.Language;
    showActionSheet({
      title: header.download,
      cancelText: common.cancelText,
      options: reports.map((report) => ({
        name: report.name,
        onPress: () => withDownloadPermission(() => void run(report)),
      })),
    });
  });

  const canExport =
    reports.length > 0 && Boolean(ApplicationSettingsHelper.enableExportOptionInMyPeopleAnalytics);
  useEffect(() => {
    if (!isFocused) return;
    navigation.setParams({
      canShowDownloadIcon: canExport,
      onPressDownload: () => choose(),
      showSpinner: isSaving,
    });
  }, [navigation, isFocused, canExport, isSaving]);
}
