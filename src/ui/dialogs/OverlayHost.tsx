import { DialogHost } from './DialogHost';
import { SnackbarHost } from './SnackbarHost';

/** Draws alerts and notices. The app mounts one after everything else; every open box brings its own. */
export function OverlayHost() {
  return (
    <>
      <SnackbarHost />
      <DialogHost />
    </>
  );
}
