import { PlatformHelper } from '../../core/device/PlatformHelper';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import {
  isPermissionsDenied,
  type PermissionResults,
  requestImageUploadPermission,
  requestStoragePermissions,
} from '../../core/permissions/PermissionsHelper';
import { deviceInfo } from '../../platform/device';
import { type MediaOptions, PERMISSION_ERROR, type PickedFile, pickers } from '../../platform/pickers';
import { FileErrorTypes } from '../FileErrorTypes';
import { noticeWhilePicking } from './noticeWhilePicking';

/** The source that the user picked a file from. */
export const FILE_PICKER_OPTIONS_ID = {
  CAMERA: 'camera',
  VIDEO: 'video',
  RECORD_AUDIO: 'record_audio',
  FILES: 'files',
  AUDIO: 'audio',
  GALLERY: 'gallery',
} as const;

type FileSource = (typeof FILE_PICKER_OPTIONS_ID)[keyof typeof FILE_PICKER_OPTIONS_ID];

/** The result of picking a file. Only a set `error` marks a failure: `response` may be set then, too. */
export interface FileStatus {
  id: FileSource;
  error?: unknown;
  /** The picked file. After a failure, whatever describes the failure. */
  response?: any;
  customReason?: number;
}

export interface PickOutcome {
  status?: FileStatus;
  /** An error message for the user, shown shortly after the status was reported. */
  message?: string;
  /** True when the file's type is not allowed. */
  isUnsupported?: boolean;
}

/** Camera and gallery settings as screens pass them. Unknown ones are ignored. */
export type MediaConfig = Omit<MediaOptions, 'videoQuality'> & {
  videoQuality?: 'low' | 'medium' | 'high';
  [other: string]: unknown;
};

type IsAllowed = (file: PickedFile) => boolean;
type OpenCamera = (options: MediaOptions) => Promise<PickedFile[] | null>;

const { CAMERA, VIDEO, FILES, GALLERY } = FILE_PICKER_OPTIONS_ID;

const failed = (id: FileSource, response: unknown, message: string): PickOutcome => ({
  status: { error: true, response, customReason: FileErrorTypes.PICKERERROR, id },
  message,
});

/** Only Android needs this request: iOS asks for permission when the picker opens. */
const isRefused = async (request: () => Promise<PermissionResults>) =>
  PlatformHelper.isAndroid() && isPermissionsDenied(await request());

function giveName(file: PickedFile, prefix: string) {
  file.fileName ??= file.uri ? SimpleFileHelper.getFileNameFromPath(file.uri) : `${prefix}_${Date.now()}`;
}

/** One match is enough: either the name's extension or the MIME type has to be allowed. */
export function isFileAllowed({ fileName, type }: PickedFile, allowed: string[]): boolean {
  const fromName = fileName?.slice(fileName.lastIndexOf('.') + 1).toLowerCase() ?? '';
  return allowed.includes(fromName) || allowed.includes(SimpleFileHelper.getFileExtensionFromType(type));
}

export async function pickDocument(types: string[] | undefined, isAllowed: IsAllowed): Promise<PickOutcome> {
  const customReason = FileErrorTypes.PICKERERROR;
  let picked: PickedFile[] | null | undefined;
  let file: PickedFile;
  try {
    picked = await noticeWhilePicking(pickers.pickDocuments({ types }));
    file = await SimpleFileHelper.getDocumentPickerFileResponse(picked ?? []);
  } catch (error) {
    // The chosen file may be stuck in a cloud, or too large for the phone. Null stands for a cancel.
    const message = picked === null ? undefined : CurrentLanguage.Language.chat.alert.failedToLoadMedia;
    return { status: { error, response: null, customReason, id: FILES }, message };
  }
  if (!isAllowed(file)) return { isUnsupported: true };
  if (!SimpleFileHelper.checkAndAddExtensionToFileName(file)) {
    return failed(FILES, file, CurrentLanguage.Language.chat.alert.failedToLoadMedia);
  }
  return { status: { error: null, response: file, customReason, id: FILES } };
}

/** Phones soon stop asking for the camera: people who have refused it could try again forever. */
export const cameraNotice = (failure: unknown, usual: string): string =>
  !deviceInfo.isBrowser && String(failure).endsWith(PERMISSION_ERROR)
    ? CurrentLanguage.Language.activity.quiz.faceCapture.giveCameraPermissionManually
    : usual;

export async function takeWithCamera(
  id: typeof CAMERA | typeof VIDEO,
  openCamera: OpenCamera,
  config: MediaConfig,
): Promise<PickOutcome | null> {
  const { unableToLoadImage, unableToLoadVideo } = CurrentLanguage.Language.fileUpload;
  const fail = (failure: unknown) =>
    failed(id, failure, cameraNotice(failure, id === VIDEO ? unableToLoadVideo : unableToLoadImage));
  try {
    if (await isRefused(requestImageUploadPermission)) return fail(PERMISSION_ERROR);
    const assets = await openCamera(config as MediaOptions);
    if (!assets) return null;
    const file = await SimpleFileHelper.getImagePickerFileResponse({ assets });
    const extension = SimpleFileHelper.getFileExtensionFromFileUrl(file.uri);
    // In browsers a recorded video has a "blob:" address without an extension: keep its type then.
    if (id === VIDEO && /^\w+$/.test(extension)) file.type = `video/${extension}`;
    giveName(file, id === VIDEO ? 'Video' : 'Image');
    return { status: { response: file, id } };
  } catch (failure) {
    return fail(failure);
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
      return failed(GALLERY, PERMISSION_ERROR, fileUpload.unableToLoadImage);
    }
    const assets = await noticeWhilePicking(pickers.openGallery(config as MediaOptions));
    if (!assets) return null;
    if (assets.length === 0) return failed(GALLERY, 'No image selected', failedToLoadMedia);
    const file = await SimpleFileHelper.getImagePickerFileResponse({ assets });
    // An iPhone's HEIC picture has lost its Base64 content by becoming a JPEG.
    if (needsBase64 && file.uri && !file.base64) {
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
