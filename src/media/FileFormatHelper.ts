import { FileProcessing } from '../core/files/FileProcessing';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';

const fileTypesList = ['doc', 'ppt', 'pdf', 'jpg', 'png', 'mp3', 'aac', 'mp4', 'webm'];

/** In all functions, `allowed` lists lower-case extensions without a dot; an empty list allows every file. */
export const FileFormatHelper = {
  fileTypesList,

  getSupportedFormatsInfo(allowed: string[] = []): string {
    const { supportLimitedFormats, supportAllFormats } = CurrentLanguage.Language.fileUpload;
    const isLimited = allowed.length > 0;
    return fillTerms(isLimited ? supportLimitedFormats : supportAllFormats, {
      supportedFormats: (isLimited ? allowed : fileTypesList).join(', ').toUpperCase(),
    });
  },

  /** The system's gallery holds only pictures and videos: it is no use when neither is allowed. */
  canShowGallery(allowed: string[] = []): boolean {
    const { SupportedImageFileExtensions, SupportedVideoFileExtensions } = FileProcessing;
    const shown = [...SupportedImageFileExtensions, ...SupportedVideoFileExtensions];
    return allowed.length === 0 || allowed.some((extension) => shown.includes(extension));
  },
};
