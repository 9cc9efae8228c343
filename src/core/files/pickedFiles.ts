import { files } from '../../platform/files';
import type { PickedFile } from '../../platform/pickers';
import { PlatformHelper } from '../device/PlatformHelper';
import { FileProcessing } from './FileProcessing';
import { fileNames } from './fileNames';
import { HEICConverter } from './HEICConverter';

const KNOWN_EXTENSIONS =
  'jpg jpeg png gif webp bmp heic heif mp4 mov avi mkv webm mp3 m4a wav aac pdf doc docx xls xlsx ppt pptx csv zip rar txt'.split(
    ' ',
  );
const USUAL_NAMES: Record<string, string> = { quicktime: 'mov', jpeg: 'jpg' };

const extensionOfType = (type?: string) => {
  const extension = fileNames.getFileExtensionFromType(type);
  return USUAL_NAMES[extension] ?? extension;
};

/** Some document pickers call the fields `name` and `size`. */
type PickedDocument = PickedFile & { name?: string; size?: number };

export const pickedFiles = {
  /** Adds the extension that belongs to the file's type; false when the type has none. */
  addExtensionToFileName(file: PickedFile): boolean {
    const extension = extensionOfType(file.type);
    if (!extension) return false;
    file.fileName = `${file.fileName}.${extension}`;
    return true;
  },

  checkAndAddExtensionToFileName(file: PickedFile): boolean {
    if (!file.fileName) return false;
    const dot = file.fileName.lastIndexOf('.');
    const extension = dot < 0 ? '' : file.fileName.slice(dot + 1).toLowerCase();
    if (KNOWN_EXTENSIONS.includes(extension)) return true;
    // The type of "plan.ods" would add ".vnd.oasis.opendocument.spreadsheet", and nobody could open the file.
    if (extension && !KNOWN_EXTENSIONS.includes(extensionOfType(file.type))) return true;
    return pickedFiles.addExtensionToFileName(file);
  },

  async getImagePickerFileResponse(response?: { assets?: PickedFile[] | null } | null): Promise<PickedFile> {
    const asset = response?.assets?.[0];
    if (!asset) throw new Error('No image assets found in response');
    const isConverted = PlatformHelper.isiOS() && FileProcessing.isHeicImageFile(asset.type);
    return isConverted ? pickedFiles.convertHeicToJpg(asset.uri) : asset;
  },

  async getDocumentPickerFileResponse(result: PickedDocument | PickedDocument[]): Promise<PickedFile> {
    let file: PickedFile;
    if (Array.isArray(result)) {
      const [first] = result;
      if (!first) throw new Error('No document was picked');
      const { uri, type, name, size, fileName = name, fileSize = size } = first;
      file = { uri, fileSize, fileName, type };
    } else file = result;
    return FileProcessing.isHeicImageFile(file.type) ? pickedFiles.convertHeicToJpg(file.uri) : file;
  },

  async convertHeicToJpg(path: string): Promise<PickedFile> {
    const { path: uri } = await HEICConverter.convert({ path });
    return { uri, type: 'image/jpg', fileName: uri.slice(uri.lastIndexOf('/') + 1) };
  },

  readFileAsBase64: (uri: string): Promise<string> => files.readBase64(uri),
};
