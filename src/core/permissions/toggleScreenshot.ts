import { screenCapture } from '../../platform/screenCapture';
import { editionValues } from '../editions/editionValues';

/** Allows or blocks screenshots and recordings of the whole app; by default as the organisation says. */
export const toggleScreenshot = (allowed?: boolean | null): Promise<void> =>
  (allowed ?? editionValues.isScreenshotEnabled()) === true ? screenCapture.allow() : screenCapture.prevent();
