import { PlatformHelper } from '../../core/device/PlatformHelper';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import {
  isPermissionsDenied,
  type PermissionResults,
  requestImageUploadPermission,
  requestStoragePermissions,
} from '../../core/permissions/PermissionsHelper';
import { type MediaOptions, type PickedFile, pickers } from '../../platform/pickers';
import { FileErrorTypes } from '../FileErrorTypes';

/** The source that a result comes from. */
export const FILE_PICKER_OPTIONS_ID = {
  CAMERA: 'camera',
  VIDEO: 'video',
  RECORD_AUDIO: 'record_audio',
  FILES: 'files',
  AUDIO: 'audio',
  GALLERY: 'gallery',
} as const;

export type FileSource = (typeof FILE_PICKER_OPTIONS_ID)[keyof typeof FILE_PICKER_OPTIONS_ID];

/** What came of a pick. Only `error` tells a failure from a file. */
export interface FileStatus {
  id: FileSource;
  error?: unknown;
  /** The picked file; after a failure whatever there is to tell of it. */
  response?: any;
  customReason?: number;
}

export interface PickOutcome {
  status?: FileStatus;
  /** For the user, a moment after the status. */
  message?: string;
  /** The file is not of an allowed type. */
  isUnsupported?: boolean;
}

/** Settings as screens write them; what the system has no use for is passed over. */
export type MediaConfig = Omit<MediaOptions, 'videoQuality'> & {
  videoQuality?: 'low' | 'medium' | 'high';
  [other: string]: unknown;
};

type IsAllowed = (file: PickedFile) => boolean;
export type OpenCamera = (options: MediaOptions) => Promise<PickedFile[] | null>;

const { CAMERA, VIDEO, FILES, GALLERY } = FILE_PICKER_OPTIONS_ID;

const failed = (id: FileSource, response: unknown, message: string): PickOutcome => ({
  status: { error: true, response, customReason: FileErrorTypes.PICKERERROR, id },
  message,
});

/** iOS asks by itself. */
const isRefused = async (request: () => Promise<PermissionResults>) =>
  PlatformHelper.isAndroid() && isPermissionsDenied(await request());

function giveName(file: PickedFile, prefix: string) {
  file.fileName ??= file.uri ? SimpleFileHelper.getFileNameFromPath(file.uri) : `${prefix}_${Date.now()}`;
}

/** Either the name or the type has to be an allowed one. */
export function isFileAllowed({ fileName, type }: PickedFile, allowed: string[]): boolean {
  const fromName = fileName?.slice(fileName.lastIndexOf('.') + 1).toLowerCase() ?? '';
  return allowed.includes(fromName) || allowed.includes(SimpleFileHelper.getFileExtensionFromType(type));
}

export async function pickDocument(types: string[] | undefined, isAllowed: IsAllowed): Promise<PickOutcome> {
  const customReason = FileErrorTypes.PICKERERROR;
  let file: PickedFile;
  try {
    file = await SimpleFileHelper.getDocumentPickerFileResponse(
      (await pickers.pickDocuments({ types })) ?? [],
    );
  } catch (error) {
    return { status: { error, response: null, customReason, id: FILES } };
  }
  if (!isAllowed(file)) return { isUnsupported: true };
  if (!SimpleFileHelper.checkAndAddExtensionToFileName(file)) {
    return failed(FILES, file, CurrentLanguage.Language.chat.alert.failedToLoadMedia);
  }
  return { status: { error: null, response: file, customReason, id: FILES } };
}

export async function takeWithCamera(
  id: typeof CAMERA | typeof VIDEO,
  openCamera: OpenCamera,
  config: MediaConfig,
): Promise<PickOutcome | null> {
  const { unableToLoadImage, unableToLoadVideo } = CurrentLanguage.Language.fileUpload;
  const message = id === VIDEO ? unableToLoadVideo : unableToLoadImage;
  try {
    if (await isRefused(requestImageUploadPermission)) return failed(id, 'Permission Error', message);
    const assets = await openCamera(config as MediaOptions);
    if (!assets) return null;
    const file = await SimpleFileHelper.getImagePickerFileResponse({ assets });
    const extension = SimpleFileHelper.getFileExtensionFromFileUrl(file.uri);
    // A browser's address of a film has no extension.
    if (id === VIDEO && /^\w+$/.test(extension)) file.type = `video/${extension}`;
    giveName(file, id === VIDEO ? 'Video' : 'Image');
    return { status: { response: file, id } };
  } catch (failure) {
    return failed(id, failure, message);
  }
}

export async function pickFromGallery(
  config: MediaConfig,
  isAllowed: IsAllowed,
  needsBase64: boolean,
): Promise<PickOutcome | null> {
  const { fileUpload, chat } = CurrentLanguage.Language;
  const { failedToLoadMedia } = chat.alert;
  try {
    if (await isRefused(requestStoragePermissions)) {
      return failed(GALLERY, 'Permission Error', fileUpload.unableToLoadImage);
    }
    const assets = await pickers.openGallery(config as MediaOptions);
    if (!assets) return null;
    if (assets.length === 0) return failed(GALLERY, 'No image selected', failedToLoadMedia);
    const file = await SimpleFileHelper.getImagePickerFileResponse({ assets });
    if (PlatformHelper.isAndroid() && needsBase64 && file.uri && !file.base64) {
      try {
        file.base64 = (await SimpleFileHelper.readFileAsBase64(file.uri)) || undefined;
      } catch (failure) {
        return failed(GALLERY, failure, fileUpload.unableToLoadImage);
      }
    }
    if (!isAllowed(file)) return { isUnsupported: true };
    giveName(file, 'Media');
    if (!SimpleFileHelper.checkAndAddExtensionToFileName(file))
      return failed(GALLERY, file, failedToLoadMedia);
    return { status: { response: file, id: GALLERY } };
  } catch (failure) {
    return failed(GALLERY, failure, failedToLoadMedia);
  }
}
