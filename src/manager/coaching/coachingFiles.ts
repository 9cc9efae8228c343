import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import type { CoachingRecord } from '../CoachingAPIHelper';

export interface CoachingAttachmentFile {
  attachmentId: number;
  fileName: string;
  fileExtension: string;
  uri: string;
  consumableUrl: string;
}

/** The attachments that can be shown. For the video service, only `consumableUrl` has name and type. */
export const coachingFiles = (attachments: CoachingRecord['attachments']): CoachingAttachmentFile[] =>
  (attachments ?? []).flatMap(({ coachingAttachmentId, attachmentUrl, consumableUrl }) => {
    if (!consumableUrl) return [];
    const isNamed = attachmentUrl && !SimpleFileHelper.isVideoServiceAsset(attachmentUrl);
    const source = isNamed ? attachmentUrl : consumableUrl;
    return [
      {
        attachmentId: coachingAttachmentId ?? 0,
        fileName: SimpleFileHelper.getFileNameFromPath(source),
        fileExtension: SimpleFileHelper.getFileExtensionFromFileUrl(source),
        uri: consumableUrl,
        consumableUrl,
      },
    ];
  });
