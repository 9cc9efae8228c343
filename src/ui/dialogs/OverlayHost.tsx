import { PlatformHelper } from '../../core/device/PlatformHelper';
import { useScreenInFront } from '../useScreenInFront';
import { DialogHost } from './DialogHost';
import { HintHost } from './HintHost';
import { SnackbarHost } from './SnackbarHost';

/** Draws alerts, notices and hints. The app mounts one after everything else; every open box brings its own. */
export function OverlayHost() {
  const isInFront = useScreenInFront();
  // Android takes a box away when another screen covers its own, with all that is drawn in it.
  if (!isInFront && PlatformHelper.isAndroidApp()) return null;
  return (
    <>
      <HintHost />
      <SnackbarHost />
      <DialogHost />
    </>
  );
}
