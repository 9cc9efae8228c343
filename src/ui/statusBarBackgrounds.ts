import type { BarLook } from '../platform/barOnScreens';
import { observable } from './observable';

export interface StatusBarBackground extends BarLook {
  screen: symbol;
  color: string;
}

/** What the mounted screens ask of the status bar. The last one applies. */
export const statusBarBackgrounds = observable<readonly StatusBarBackground[]>([]);
