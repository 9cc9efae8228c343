import { LoadingMask } from '../../ui/LoadingMask';

/** Covers the picture of a pressed card while its content loads: the spinner could hardly be seen on the picture. */
export const OpeningMask = () => (
  <LoadingMask
    style={{
      position: 'absolute',
      top: 0,
      bottom: 0,
      start: 0,
      end: 0,
      backgroundColor: 'rgba(255, 255, 255, 0.8)',
    }}
  />
);
