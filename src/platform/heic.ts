import { files } from './files';

export interface ConvertedPicture {
  uri: string;
  /** False where the system cannot read HEIC: then the picture is the one that came in. */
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
