import { deviceInfo } from './device';

/** Whether somebody sits at a keyboard: a focused field brings up none on the screen then. */
export const isComputer = (): boolean =>
  deviceInfo.isBrowser && Boolean(globalThis.matchMedia?.('(hover: hover) and (pointer: fine)').matches);
