import { convertHeicToJpeg } from '../../platform/heic';

export const HEICConverter = {
  /** Resolves with the converted file's path; rejects where the system cannot read the picture. */
  async convert({ path, quality }: { path: string; quality?: number }): Promise<{ path: string }> {
    const isQuality = typeof quality === 'number' && quality > 0 && quality <= 1;
    const { uri, isConverted } = await convertHeicToJpeg(path, isQuality ? quality : 1);
    if (!isConverted) throw new Error('The picture could not be converted');
    return { path: uri };
  },
};
