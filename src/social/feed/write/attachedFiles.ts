import { SimpleFileHelper } from '../../../core/files/SimpleFileHelper';

/** A file on the device, or one that the edited comment has on the server: that one has an `attachmentId`. */
export interface AttachedFile {
  uri?: string;
  fileName?: string;
  type?: string;
  attachmentId?: number;
  fileUrl?: string;
}

/** A comment's files by their source, in the order in which they are sent. */
export interface AttachedFiles {
  attachmentFiles: AttachedFile[];
  videoAttachments: AttachedFile[];
  imageAttachments: AttachedFile[];
  galleryFiles: AttachedFile[];
  /** One recording at most. */
  audioAttachments: AttachedFile[];
}

export type AttachmentKind = keyof AttachedFiles;

export const noFiles: AttachedFiles = {
  attachmentFiles: [],
  videoAttachments: [],
  imageAttachments: [],
  galleryFiles: [],
  audioAttachments: [],
};

export const getAllAttachments = (files: AttachedFiles): AttachedFile[] => [
  ...files.attachmentFiles,
  ...files.videoAttachments,
  ...files.imageAttachments,
  ...files.galleryFiles,
  ...files.audioAttachments,
];

export const shownName = ({ fileName, fileUrl }: AttachedFile): string =>
  fileName || SimpleFileHelper.getFileNameFromUrlWithParams(fileUrl ?? '');

export function getAudioFileObject(path: string): AttachedFile {
  return {
    uri: path,
    fileName: SimpleFileHelper.getFileNameFromPath(path),
    type: `audio/${SimpleFileHelper.getFileExtensionFromFileUrl(path)}`,
  };
}
