import { deviceInfo } from './device';

/** Whether this is a browser on a computer: focusing a text field opens no on-screen keyboard there. */
export const isComputer = (): boolean =>
  deviceInfo.isBrowser && Boolean(globalThis.matchMedia?.('(hover: hover) and (pointer: fine)').matches);
