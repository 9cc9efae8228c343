import { FileProcessing } from '../../core/files/FileProcessing';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import type { PickedFile } from '../../platform/pickers';

/** The names under which a picked file goes to the server. */
export function uploadNames({ fileName = '', type }: Partial<PickedFile>, isProfilePicture: boolean) {
  const base = SimpleFileHelper.replaceSpaceInFileName(fileName);
  const extension = type
    ? SimpleFileHelper.getFileExtensionFromType(type)
    : SimpleFileHelper.getFileExtensionFromFileUrl(base);
  const isVideo = FileProcessing.isVideoFile(extension);
  const name = isVideo ? SimpleFileHelper.addFileExtensionInFileName(base, extension) : base;
  const dot = name.lastIndexOf('.');
  return {
    fileName: name,
    formName: isProfilePicture && dot > 0 ? name.slice(0, dot) : name,
    extension,
    isVideo,
  };
}
