import { joinMembers } from '../lib/joinMembers';
import { getAvailableAdaptiveStreams } from './adaptiveStreams';
import { attachmentDownloads } from './attachmentDownloads';
import { FileProcessing } from './FileProcessing';
import { fileIcons } from './fileIcons';
import { fileNames } from './fileNames';
import { pickedFiles } from './pickedFiles';
import { getResumableUploadInfo } from './resumableUpload';

/** File names, types and local files. */
export const SimpleFileHelper = joinMembers(fileNames, fileIcons, pickedFiles, attachmentDownloads, {
  getAvailableAdaptiveStreams,
  getResumableUploadInfo,
  isDocumentType: (extension: string): boolean =>
    FileProcessing.SupportedDocumentFileExtensions.includes(extension),
});
