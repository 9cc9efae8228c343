import { useEffect, useEffectEvent, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readRecord, readRecords } from '../../core/lib/readValues';
import { showSnackbar } from '../../core/notices';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { showFailure } from '../../core/showFailure';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../../core/theme/constants';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { Activity } from '../../models/activity/Activity';
import { logFailure } from '../../models/logFailure';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { isDiskFull } from '../../platform/isDiskFull';
import { ModuleDownloadState } from './ModuleDownloadState';
import { makeModuleOffline } from './makeModuleOffline';

const { YET_TO_DOWNLOAD, DOWNLOADING, DOWNLOADED, RE_DOWNLOAD } = ModuleDownloadState;

type Download = ReturnType<typeof makeModuleOffline>;

/** Downloads under way, by learner and module. They continue when the learner leaves the module's page. */
const underWay = new Map<string, Download>();
const nameOf = (moduleId: number) => `${AppHelper.getAppUser().userName} ${moduleId}`;

const idsOf = (activities: { activityId?: number }[]) =>
  new Set(activities.map(({ activityId }) => activityId));

/** Whether the device has a copy of the module, and whether that is up to date. */
async function findCopy(module: LearnerModule): Promise<ModuleDownloadState> {
  const copy = await OfflineHelper.retrieveModuleData(AppHelper.getAppUser().userName, module.moduleId);
  if (!copy) return YET_TO_DOWNLOAD;
  const { activities, activitiesVariants } = module;
  const kept = idsOf(readRecords(readRecord(copy.moduleData).activities));
  // The copy lists all language variants, so compare it with these.
  const current = idsOf(activitiesVariants.length > 0 ? activitiesVariants.flat() : activities);
  const isSame = kept.size === current.size && [...kept].every((id) => current.has(id));
  return isSame ? DOWNLOADED : RE_DOWNLOAD;
}

const showText = (text: string) =>
  showSnackbar({ text, duration: SNACKBAR_DURATION, backgroundColor: CurrentTheme.Theme.WARNING });

const icons = {
  [YET_TO_DOWNLOAD]: 'downloadSVG',
  [DOWNLOADING]: 'downloadSVG',
  [DOWNLOADED]: 'downloaded',
  [RE_DOWNLOAD]: 'replaySVG',
} as const;

/** What a module's header needs for its download button. */
export function useModuleDownload(module: LearnerModule, moduleImageUrl: string) {
  const { moduleId, moduleType, name } = module;
  const [downloadState, setDownloadState] = useState<ModuleDownloadState>(YET_TO_DOWNLOAD);

  const follow = async (download: Download, before: ModuleDownloadState) => {
    setDownloadState(DOWNLOADING);
    setDownloadState((await download.catch(() => false)) ? DOWNLOADED : before);
  };

  const showCopy = useEffectEvent(async () => {
    if (!AppHelper.getAppUser()?.allowOffline()) return;
    const state = await findCopy(module).catch(() => YET_TO_DOWNLOAD);
    const download = underWay.get(nameOf(moduleId));
    if (download) void follow(download, state);
    else setDownloadState(state);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs again for each version of the module
  useEffect(() => void showCopy(), [module]);

  const startDownload = async () => {
    const { alert } = CurrentLanguage.Language.module;
    const downloadName = nameOf(moduleId);
    const isStale = downloadState === RE_DOWNLOAD;
    const download = makeModuleOffline({ moduleId, moduleType, moduleImageUrl, isStale });
    underWay.set(downloadName, download);
    // After a logout, the download never settles, so `finally` below does not run.
    AppHelper.getSessionEnd().addEventListener('abort', () => underWay.delete(downloadName));
    void follow(download, downloadState);
    try {
      const isDownloaded = await download;
      showText(
        fillTerms(isDownloaded ? alert.moduleAvailableInOffline : alert.noDocumentInActivity, {
          moduleName: name,
        }),
      );
    } catch (failure) {
      logFailure('Module download', failure);
      const { downloadFailed, noRoomForDownload } = CurrentLanguage.Language.common;
      if (downloadName === nameOf(moduleId)) {
        showFailure(isDiskFull(failure) ? noRoomForDownload : downloadFailed);
      }
    } finally {
      underWay.delete(downloadName);
    }
  };

  return {
    downloadIconSource: ImageAssets[icons[downloadState]],
    // Offline, the app offers only self-paced modules.
    hideDownloadIcon: !(
      module.isSelfPaced() &&
      module.activities.every(({ activityType }) => Activity.canMakeActivityOffline(activityType))
    ),
    isDisableDownloadIcon: downloadState === DOWNLOADED,
    showDownloadSpinner: downloadState === DOWNLOADING,
    onPressDownloadIcon: () => {
      if (downloadState === YET_TO_DOWNLOAD || downloadState === RE_DOWNLOAD) void startDownload();
    },
  };
}
