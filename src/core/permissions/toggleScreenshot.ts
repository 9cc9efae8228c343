import { screenCapture } from '../../platform/screenCapture';
import { AppHelper } from '../AppHelper';

/** Allows or blocks screenshots and recordings for the whole app, by default as the organisation says. */
export const toggleScreenshot = (allowed?: boolean | null): Promise<void> =>
  (allowed ?? AppHelper.isScreenshotEnabled()) === true ? screenCapture.allow() : screenCapture.prevent();
