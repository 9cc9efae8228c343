import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import type { StreamOption } from '../../core/files/adaptiveStreams';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';

/** "auto" lets the player choose; other qualities fix the picture's height to `value` lines. */
export type StreamQuality = { label: string; type: 'auto'; value?: undefined } | StreamOption;

export const AUTO_QUALITY: StreamQuality = {
  get label() {
    return CurrentLanguage.Language.video.auto;
  },
  type: 'auto',
};

/** On iOS the player always chooses the quality itself. */
export const canChooseQuality = (url: string): boolean =>
  PlatformHelper.isAndroid() && AppHelper.getOnlineStatus() && url.includes('.m3u8');
