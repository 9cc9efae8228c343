import type { ReactNode } from 'react';
import { BarOnScreens } from '../platform/barOnScreens';
import { statusBarGrounds } from './statusBarGrounds';

/** Around the navigators: tells their screens what the newest one asks of the status bar. */
export const StatusBarOnScreens = ({ children }: { children: ReactNode }) => (
  <BarOnScreens look={statusBarGrounds.use().at(-1)}>{children}</BarOnScreens>
);
