import { useIsBoxShown } from '../useIsBoxShown';
import { DialogHost } from './DialogHost';
import { HintHost } from './HintHost';
import { SnackbarHost } from './SnackbarHost';

/** Draws alerts, notices and hints. The app mounts one after everything else; every open box brings its own. */
export function OverlayHost() {
  if (!useIsBoxShown()) return null;
  return (
    <>
      <HintHost />
      <SnackbarHost />
      <DialogHost />
    </>
  );
}
