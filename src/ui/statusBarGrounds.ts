import type { BarLook } from '../platform/barOnScreens';
import { observable } from './observable';

export interface StatusBarGround extends BarLook {
  screen: symbol;
  color: string;
}

/** What the mounted screens ask of the status bar. The last one applies. */
export const statusBarGrounds = observable<readonly StatusBarGround[]>([]);
