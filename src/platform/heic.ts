import { files } from './files';

interface ConvertedPicture {
  uri: string;
  /** False if the system can't read HEIC: `uri` is then the original picture. */
  isConverted: boolean;
}

export async function convertHeicToJpeg(uri: string, quality = 1): Promise<ConvertedPicture> {
  try {
    const { manipulateAsync, SaveFormat } = await import('expo-image-manipulator');
    const result = await manipulateAsync(await files.displayUrl(uri), [], {
      format: SaveFormat.JPEG,
      compress: quality,
    });
    return { uri: result.uri, isConverted: true };
  } catch {
    return { uri, isConverted: false };
  }
}
