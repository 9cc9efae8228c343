import { downloadAsBase64 } from '../../core/files/downloadAsBase64';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';

/** A picture as the server expects it: a `data:` URL with the type from the file's extension. */
export const toPictureValue = (fileName: string, base64: string) =>
  `data:image/${SimpleFileHelper.getFileExtensionFromFileUrl(fileName)};base64,${base64}`;

export const isPictureValue = (picture: string) => picture.startsWith('data:image/');

/** The server needs the whole picture with each change, even if the picture has stayed the same. */
export const convertImageUrlToBase64 = async (url: string) =>
  toPictureValue(SimpleFileHelper.getFileNameFromPath(url), await downloadAsBase64(url));
