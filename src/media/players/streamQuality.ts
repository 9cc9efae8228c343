import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import type { StreamOption } from '../../core/files/adaptiveStreams';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';

/** "auto" lets the player adapt; the others hold to the lines of `value`. */
export type StreamQuality = { label: string; type: 'auto'; value?: undefined } | StreamOption;

export const AUTO_QUALITY: StreamQuality = {
  get label() {
    return CurrentLanguage.Language.video.auto;
  },
  type: 'auto',
};

/** iOS players adapt by themselves alone. */
export const canChooseQuality = (url: string): boolean =>
  PlatformHelper.isAndroid() && AppHelper.getOnlineStatus() && url.includes('.m3u8');
