import { Platform } from 'react-native';
import { buildSettings } from './buildSettings';
import { nameOf, toFileUri } from './filePaths';
import { files } from './files';
import { holdBlob } from './heldBlobs';
import { loadDocumentPicker, loadImagePicker } from './pickerPackages';
import { randomUUID } from './random';

/** A file that the user picked. Fields that the system doesn't know are missing. */
export interface PickedFile {
  uri: string;
  /** MIME type. */
  type?: string;
  fileName?: string;
  fileSize?: number;
  width?: number;
  height?: number;
  /** Seconds. */
  duration?: number;
  base64?: string;
}

export interface MediaOptions {
  mediaType?: 'photo' | 'video' | 'mixed';
  cameraType?: 'front' | 'back';
  includeBase64?: boolean;
  /** 0 to 1. */
  quality?: number;
  /** Larger photos are scaled down to fit. */
  maxWidth?: number;
  maxHeight?: number;
  videoQuality?: 'low' | 'medium' | 'high';
  /** In seconds; on Android no more than `LONGEST_IN_FULL`. */
  durationLimit?: number;
  selectionLimit?: number;
}

/**
 * Longest video on Android, in seconds. Android's cameras always record in full quality, and two minutes of
 * that are too large to upload.
 */
const LONGEST_IN_FULL = 60;

const videoQualities = { low: 'Low', medium: 'Medium', high: 'High' } as const;

interface DocumentOptions {
  /** MIME types, such as "image/*"; without them, all files. */
  types?: string[];
  multiple?: boolean;
}

/** Milliseconds that an iPhone's picker takes to close. The system opens no other one before that. */
const CLOSING = 600;

async function whenClosed<Answer>(answer: Promise<Answer>): Promise<Answer> {
  try {
    return await answer;
  } finally {
    if (Platform.OS === 'ios') await new Promise((resolve) => setTimeout(resolve, CLOSING));
  }
}

/** Folders in `files.temporaryDirectory` where the system leaves copies of picked files, and recordings. */
const COPIES = ['ImagePicker', 'DocumentPicker', 'ImageManipulator', 'Camera', 'Audio', 'ExpoAudio'];

export async function deletePickedCopies(): Promise<void> {
  for (const name of COPIES) await files.delete(`${files.temporaryDirectory}/${name}`);
  // Only Android's web view writes here: it leaves the photos and videos that were taken for a page.
  // Seen with react-native-webview 14.0.
  if (Platform.OS === 'android') await files.delete(`/sdcard/Android/data/${buildSettings.APP_ID}/files`);
}

/** The message of a picker's error when people have refused a permission. */
export const PERMISSION_ERROR = 'Permission Error';

/** Each resolves with null when the user cancels, and rejects when the system refuses. */
export interface Pickers {
  pickDocuments(options?: DocumentOptions): Promise<PickedFile[] | null>;
  openCamera(options?: MediaOptions): Promise<PickedFile[] | null>;
  openGallery(options?: MediaOptions): Promise<PickedFile[] | null>;
}

type Picker = typeof import('expo-image-picker');
type Asset = import('expo-image-picker').ImagePickerAsset;

export async function scaleToFit(picked: PickedFile, options: MediaOptions): Promise<PickedFile> {
  const { width = 0, height = 0 } = picked;
  const { maxWidth = Infinity, maxHeight = Infinity } = options;
  const scale = Math.min(maxWidth / width, maxHeight / height);
  if (!picked.type?.startsWith('image/') || !(scale < 1)) return picked;

  const { manipulateAsync, SaveFormat } = await import('expo-image-manipulator');
  const isPng = picked.type === 'image/png';
  const scaled = await manipulateAsync(picked.uri, [{ resize: { width: Math.round(width * scale) } }], {
    format: isPng ? SaveFormat.PNG : SaveFormat.JPEG,
    compress: options.quality ?? 1,
    base64: options.includeBase64,
  });
  return {
    uri: scaled.uri,
    type: isPng ? 'image/png' : 'image/jpeg',
    fileName: isPng ? picked.fileName : picked.fileName?.replace(/\.[^.]+$/, '.jpg'),
    width: scaled.width,
    height: scaled.height,
    base64: scaled.base64,
  };
}

function toPicked(asset: Asset): PickedFile {
  if (asset.file) holdBlob(asset.file, asset.uri);
  return {
    uri: asset.uri,
    type: asset.mimeType ?? (asset.type === 'video' ? 'video/mp4' : 'image/jpeg'),
    fileName: asset.fileName ?? undefined,
    fileSize: asset.fileSize,
    width: asset.width,
    height: asset.height,
    duration: asset.duration ? asset.duration / 1000 : undefined,
    base64: asset.base64 ?? undefined,
  };
}

async function pickMedia(
  open: (picker: Picker) => Picker['launchCameraAsync'] | Picker['launchImageLibraryAsync'],
  options: MediaOptions,
): Promise<PickedFile[] | null> {
  const picker = await loadImagePicker();
  const { mediaType = 'photo', selectionLimit = 1, durationLimit = 0 } = options;
  const copies = `${files.temporaryDirectory}/ImagePicker`;
  const earlier = Platform.OS === 'android' ? await files.list(copies) : null;
  const asked = open(picker)({
    mediaTypes: mediaType === 'mixed' ? ['images', 'videos'] : mediaType === 'video' ? 'videos' : 'images',
    cameraType: options.cameraType === 'front' ? picker.CameraType.front : picker.CameraType.back,
    base64: options.includeBase64 ?? false,
    quality: options.quality ?? 1,
    videoQuality: picker.UIImagePickerControllerQualityType[videoQualities[options.videoQuality ?? 'high']],
    videoMaxDuration: Platform.OS === 'android' ? Math.min(durationLimit, LONGEST_IN_FULL) : durationLimit,
    allowsMultipleSelection: selectionLimit !== 1,
    selectionLimit,
  });
  const result = await whenClosed(asked).catch(async (failure) => {
    // On a full device, Android's picker leaves half a video, and no room for anything else.
    // Seen with expo-image-picker 58.0.
    const halves = earlier ? (await files.list(copies)).filter((name) => !earlier.includes(name)) : [];
    for (const name of halves) await files.delete(`${copies}/${name}`);
    throw failure;
  });
  if (result.canceled) return null;
  return Promise.all(result.assets.map((asset) => scaleToFit(toPicked(asset), options)));
}

let fetching = 0;

/**
 * True while a chosen file is still being fetched, but people can already use the app again. Android fetches
 * documents in this way, and iPhones photos and videos.
 */
export const isFetchingFile = () => fetching > 0;

async function countAsFetching<Answer>(file: Promise<Answer>): Promise<Answer> {
  fetching++;
  try {
    return await file;
  } finally {
    fetching--;
  }
}

/**
 * Android lets the app read a chosen file only for a while. Its picker would copy the file, too, but on the
 * system's main thread: the whole app would freeze until a cloud has sent it.
 */
async function keepCopy(file: PickedFile): Promise<PickedFile> {
  const extension = /\.\w+$/.exec(file.fileName ?? '')?.[0] ?? '';
  const copy = `${files.temporaryDirectory}/DocumentPicker/${randomUUID()}${extension}`;
  try {
    await countAsFetching(files.copy(file.uri, copy));
  } catch (failure) {
    // On a full device, the broken copy would leave no room for anything else.
    await files.delete(copy).catch(() => undefined);
    throw failure;
  }
  return { ...file, uri: toFileUri(copy) };
}

export const pickers: Pickers = {
  pickDocuments: async ({ types, multiple } = {}) => {
    const { getDocumentAsync } = await loadDocumentPicker();
    const isAndroid = Platform.OS === 'android';
    const result = await whenClosed(
      getDocumentAsync({
        type: types ?? '*/*',
        multiple: multiple ?? false,
        copyToCacheDirectory: !isAndroid,
        base64: false,
      }),
    );
    if (result.canceled) return null;
    const picked = result.assets.map(({ uri, mimeType, name, size, file }) => {
      if (file) holdBlob(file, uri);
      return { uri, type: mimeType, fileName: name, fileSize: size };
    });
    return isAndroid ? Promise.all(picked.map(keepCopy)) : picked;
  },
  openCamera: async (options = {}) => {
    const { requestCameraPermissionsAsync } = await loadImagePicker();
    if (!(await requestCameraPermissionsAsync()).granted) throw new Error(PERMISSION_ERROR);
    const taken = await pickMedia((picker) => picker.launchCameraAsync, options);
    // An iPhone's camera doesn't name its files, but servers store files under their names.
    return taken?.map((file) => ({ ...file, fileName: file.fileName ?? nameOf(file.uri) })) ?? null;
  },
  openGallery: (options = {}) => {
    const picked = pickMedia((picker) => picker.launchImageLibraryAsync, options);
    // An iPhone's picker closes at once, even if the chosen video has to come from a cloud.
    return Platform.OS === 'ios' ? countAsFetching(picked) : picked;
  },
};
