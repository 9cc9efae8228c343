import { PlatformHelper } from '../core/device/PlatformHelper';
import { usePageInsets } from './bottomPadding';

/** How much room the end of a page that fills the screen needs, so that Android's bar doesn't cover it. */
export function useBarRoom(): number {
  const { bottom } = usePageInsets();
  return PlatformHelper.isAndroidApp() ? bottom : 0;
}
