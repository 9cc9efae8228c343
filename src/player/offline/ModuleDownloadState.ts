export const ModuleDownloadState = {
  YET_TO_DOWNLOAD: 1,
  DOWNLOADING: 2,
  DOWNLOADED: 3,
  /** The copy on the device is that of an earlier version. */
  RE_DOWNLOAD: 4,
} as const;
export type ModuleDownloadState = (typeof ModuleDownloadState)[keyof typeof ModuleDownloadState];
