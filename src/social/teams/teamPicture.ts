import { downloadAsBase64 } from '../../core/files/downloadAsBase64';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';

/** A picture as teams are sent it: its content behind the extension of its name. */
export const toPictureValue = (fileName: string, base64: string) =>
  `data:image/${SimpleFileHelper.getFileExtensionFromFileUrl(fileName)};base64,${base64}`;

export const isPictureValue = (picture: string) => picture.startsWith('data:image/');

/** The server takes a whole picture only, also where it has not changed. */
export const convertImageUrlToBase64 = async (url: string) =>
  toPictureValue(SimpleFileHelper.getFileNameFromPath(url), await downloadAsBase64(url));
